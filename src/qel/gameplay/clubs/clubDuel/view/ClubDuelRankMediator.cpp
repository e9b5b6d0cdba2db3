#include "qel/gameplay/clubs/clubDuel/view/ClubDuelRankMediator.h"

#include "engine/widgets/Widgets.h"
#include "qel/assets/Shorthand.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/clubs/club/controller/ClubSystem.h"
#include "qel/gameplay/clubs/club/view/ClubLook.h"
#include "qel/gameplay/clubs/clubDuel/controller/ClubDuelSystem.h"
#include "qel/gameplay/player/reset/ResetEvents.h"
#include "qel/gameplay/shared/boards/RankListWidget.h"

void ClubDuelRankMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("ClubPk_Ranks"));
  const auto deliverRows = [this](int64_t first, int64_t, RankBoard::Deliver deliver) {
    RankPage page = RankPage::fromServer(first == 1 ? _system->getClubDuel().getRankPage() : Value());
    for (RankRow& row : page.rows) row.values.insert(row.values.begin(), "");
    page.own.values.insert(page.own.values.begin(), "");
    deliver(page);
  };
  const auto showSide = [this](Node* cell, const RankRow& row) {
    const bool isOwn = row.data["clubId"] == _clubSystem->getClubId();
    const Ref<Node> sign = ui::copyOf(child("clone_sign"), "sign");
    static_cast<Image&>(*sign).setPicture(ClubLook::getSideSign(isOwn));
    sign->setText("txt", Strings::get(isOwn ? "ClubPk_Ours" : "ClubPk_Theirs"));
    cell->child("extra")->addChild(sign);
  };
  bindWidget<RankListWidget>("main.board")
      ->show({.columns = {Strings::get("ClubBoss_Club"), Strings::get("ClubPk_Score")},
              .requestPage = deliverRows,
              .pageSize = 100,
              .emptyText = Strings::get("ClubPk_NoScores"),
              .onFill = showSide});
  mapEventListener(EVT_RESET_DONE, &ClubDuelRankMediator::leave);
}
