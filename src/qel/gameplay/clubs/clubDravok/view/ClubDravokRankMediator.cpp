/*
 * Turns the rank records that the system already holds into rows for a `RankListWidget`, and sends
 * no request itself. The board asks for rows through `deliverRows`, and each row carries its gems
 * in `data`. `showGems` unpacks them again when the board fills a cell. The popup closes at the
 * reset event.
 */
#include "qel/gameplay/clubs/clubDravok/view/ClubDravokRankMediator.h"

#include "engine/widgets/Widgets.h"
#include "qel/assets/Shorthand.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/clubs/clubDravok/controller/ClubDravokSystem.h"
#include "qel/gameplay/player/reset/ResetEvents.h"
#include "qel/gameplay/shared/boards/RankListWidget.h"

namespace {

RankRow toGemRow(const ClubDravokRankRecord& record) {
  Value gems = Value::list();
  // Each gem is a list of picture and count, in this order, since `showGems` reads them by index 0
  // and 1.
  for (const auto& [count, quality] : record.getRankGemsInfo()) gems.add(Value::list({GemPath(quality), count}));
  return {.rank = record.getRank(),
          .name = record.getPlayerName(),
          .rid = record.getRid(),
          .head = Value::map({{"id", record.getHeadImg()}, {"frameId", record.getHeadFrame()}}),
          .values = {"", ""},
          .data = gems};
}

}  // namespace

void ClubDravokRankMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("ClubDravok_Rank"));
  const auto deliverRows = [this](int64_t first, int64_t, RankBoard::Deliver deliver) {
    RankPage page{.own = toGemRow(_system->getOwnRank())};
    // The second argument isn't used, so a page runs from `first` to the end: with `first` = 11,
    // ranks 1 to 10 are left out.
    for (const ClubDravokRankRecord& record : _system->getRankList())
      if (record.getRank() >= first) page.rows.push_back(toGemRow(record));
    deliver(page);
  };
  bindWidget<RankListWidget>("main.board")
      ->show({.columns = {Strings::get("ClubDravok_Gems"), ""},
              .requestPage = deliverRows,
              .emptyText = Strings::get("ClubDravok_NoRanks"),
              .onFill = bind(&ClubDravokRankMediator::showGems)});
  mapEventListener(EVT_RESET_DONE, &ClubDravokRankMediator::leave);
}

void ClubDravokRankMediator::showGems(Node* cell, const RankRow& row) {
  // Each copy is placed at `x`, which then moves on by its width: copies 40 wide land at -20, 20,
  // 60.
  float x = -child("clone_gem")->getWidth() / 2;
  for (const Value& gem : row.data.items()) {
    const Ref<Node> count = ui::copyOf(child("clone_gem"));
    count->child<Image>("gem")->setPicture(gem[0].text());
    count->setText("txt", gem[1].asText());
    count->setPosition(std::exchange(x, x + count->getWidth()), 0);
    cell->child("extra")->addChild(count);
  }
}
