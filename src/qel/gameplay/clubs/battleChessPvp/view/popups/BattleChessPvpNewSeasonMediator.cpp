#include "qel/gameplay/clubs/battleChessPvp/view/popups/BattleChessPvpNewSeasonMediator.h"

#include "engine/nodes/Image.h"
#include "qel/assets/Shorthand.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/TapAnywhere.h"
#include "qel/gameplay/clubs/battleChessPvp/BattleChessPvpEvents.h"
#include "qel/gameplay/clubs/battleChessPvp/controller/BattleChessPvpSystem.h"
#include "qel/gameplay/clubs/battleChessPvp/view/BattleChessLooks.h"

void BattleChessPvpNewSeasonMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  mapEventListener(EVT_BATTLE_CHESS_STANDING_CHANGED, &BattleChessPvpNewSeasonMediator::refreshView);
  refreshView();
  letTapAnywhere(*this);
}

void BattleChessPvpNewSeasonMediator::refreshView() {
  const BattleChessPvp& model = _pvpSystem->getBattleChessPvpModel();
  setText("mainpanel.txt_title", Strings::get("AutoChessPVP_NewSeason", {{"season", model.getAtSeason()}}));
  ui::putInto(child("mainpanel.card"), BattleChessLooks::createCard(model.getSeasonCard()));
  auto* lastBadge = child<Image>("mainpanel.Sprite_1");
  lastBadge->setVisible(!model.getLastSeason().empty());
  lastBadge->setPicture(BattleChessLooks::getGrade(model.getLastGrade())["Badge"].text());
}
