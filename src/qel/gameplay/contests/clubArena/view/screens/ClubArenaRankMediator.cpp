/*
 * Shows the score ranks of clubs and of members on one board with two tabs. Each tab gives the
 * board a function that fetches a range of ranks, and the replies are read back from the score
 * lists in `ClubArena`, not from the response itself.
 */
#include "qel/gameplay/contests/clubArena/view/screens/ClubArenaRankMediator.h"

#include "engine/nodes/Text.h"
#include "qel/assets/rows/Countdown.h"
#include "qel/assets/widgets/TabBtnWidget.h"
#include "qel/assets/widgets/TopInfoWidget.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/contests/clubArena/controller/ClubArenaSystem.h"
#include "qel/gameplay/contests/clubArena/view/ClubArenaParts.h"
#include "qel/gameplay/shared/boards/RankListWidget.h"

namespace {

constexpr int kClubsTab = 1;

// The range is cut to the records at hand: with 13 records, 1 to 20 gives 13 rows and 21 to 40
// gives none. The player's own record comes with every page.
RankPage cutScorePage(const ClubArena::ScoreList& list, int64_t first, int64_t last) {
  RankPage page{.own = list.getOwnRecord()};
  for (int64_t rank = first; rank <= std::min(last, list.getRecordCount()); ++rank)
    page.rows.push_back(*list.getRecordByRank(rank));
  return page;
}

}  // namespace

void ClubArenaRankMediator::enterWithData(const Value& data) {
  QelAreaViewMediator::enterWithData(data);
  bindWidget<TopInfoWidget>("topinfo_node", {.title = Strings::get("ClubArena_ClubRanks"),
                                             .currencyInfo = {"IR_ClubArena", "IR_Diamond", "IR_Gold"},
                                             .onBack = bind(&ClubArenaRankMediator::onClickBack)});
  _board = bindWidget<RankListWidget>("main.board", {.ground = Ground::kDark});
  Countdown::start(child<Text>("main.txt_time"),
                   {.endsAt = _system->getArenaSeasonOj().getEndTime(), .format = Strings::get("RankReward_PaidIn")});
  auto* tabs = bindWidget<TabBtnWidget>("tabs", {});
  tabs->initTabBtn(
      {.btnDatas = {{.tabText = Strings::get("ClubArena_Clubs")}, {.tabText = Strings::get("ClubArena_Members")}},
       .onClickTab = onTab([this](int tab) { showTab(tab); })},
      {.hideBg = true});
  // This comes last because showing a tab needs `_board`. Without a `tabType` the clubs are shown.
  tabs->selectTabByTag(data["tabType"].asInt32(kClubsTab));
}

void ClubArenaRankMediator::showTab(int tab) {
  const bool showsClubs = tab == kClubsTab;
  const auto requestPage = [this, showsClubs](int64_t first, int64_t last, RankBoard::Deliver deliver) {
    ClubArena& arena = _system->getClubArena();
    const ClubArena::ScoreList& list = showsClubs ? arena.getTotalRank() : arena.getPersonalRank();
    // The list is captured by reference, so that `pass` sees the records that are there when the
    // reply arrives. A copy would hold only the earlier ones.
    const auto pass = [=, &list](const Value&) { deliver(cutScorePage(list, first, last)); };
    // The screen that opens this one has just requested the clubs' first page.
    if (showsClubs && first == 1 && list.getRecordCount() > 0) return pass({});
    if (showsClubs) return _system->requestGetClubRank({}, {first, last}, pass);
    _system->requestGetPersonalClubRank({}, {first, last}, pass);
  };
  _board->show({.columns = {Strings::get("ClubArena_Score")},
                .requestPage = whileAlive(requestPage),
                .nameHeading = showsClubs ? Strings::get("ClubArena_Club") : "",
                .emptyText = showsClubs ? "" : Strings::get("ClubArena_NoClubRanks")});
  // This is set again for each tab, so the rewards popup opens with the type of the tab on show.
  ClubArenaParts::onTap(*this, child("main.btn_rewards"), [this, tab] {
    dispatch(PopupEvent("ClubArenaClubRuleView", Value::map({{"type", tab}})));
  });
}
