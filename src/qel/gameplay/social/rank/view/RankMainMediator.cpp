/*
 * Runs the leaderboard screen, with a tab for each type that `RankSystem::getTabs` returns.
 * `_rankTypes` keeps their order and links a tab's number to its leaderboard, for clicks as well
 * as for the selected mark. A click on an unlocked tab goes to `changeBoard`, while a locked one
 * shows its tip. Titles and rows take their texts and shifts from the current board's
 * configuration, and `onFirstShown` sets the buttons beside the first player. Leaving the screen
 * empties the lists of the tabs.
 */
#include "qel/gameplay/social/rank/view/RankMainMediator.h"

#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/assets/widgets/TabBtnWidget.h"
#include "qel/assets/widgets/TopInfoWidget.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/gameplay/player/reset/ResetEvents.h"
#include "qel/gameplay/social/rank/controller/RankSystem.h"
#include "qel/utils/toast/ToastEvent.h"

void RankMainMediator::setupUIViewHierarchy(const Value& data) {
  RankScreenMediator::setupUIViewHierarchy(data);
  bindWidget<TopInfoWidget>(
      "topinfo_node",
      {.title = Strings::get("Rank_Title"), .currencyInfo = {"IR_Power"}, .onBack = [this] { dismiss(); }});
  bindWidget<TwoLevelMainButton>("page.first.btn_worship", {.text = Strings::get("Rank_Worship"),
                                                            .onClick = bind(&RankMainMediator::onClickWorship)});
  bindWidget<TwoLevelViceButton>(
      "page.first.btn_info",
      {.text = Strings::get("Rank_Info"), .onClick = whileAlive([this] { openInfo(getList().getRecordByRank(1)); })});
  bindWidget<ThreeLevelViceButton>(
      "btn_school",
      {.text = Strings::get("Rank_SchoolRank"), .onClick = whileAlive([this] { _rankSystem->tryEnterSchoolRank(); })});
  // After a reset, the worship text, the buttons and the red points are worked out anew from the
  // current list.
  mapEventListener(EVT_RESET_DONE, &RankMainMediator::onFirstShown);
  _rankTypes = _rankSystem->getTabs();
  const int wanted = data["rankType"].asInt32(RankType::kCombat);
  setUpList();
  // Sets `_tabs`, which `markSelectedTab` and `onFirstShown` use without a check, so it has to
  // come before either of them runs.
  buildTabs();
  // A requested type without a tab falls back to the combat board; otherwise `markSelectedTab`
  // would find no match and select a number past the last tab.
  showBoard(std::ranges::count(_rankTypes, wanted) > 0 ? wanted : RankType::kCombat);
  markSelectedTab();
  // The function asks for the current type each time it runs, so the red point follows a change of
  // board.
  RedPoint::addTo(child("page.first.btn_worship"),
                  whileAlive([this] { return _rankSystem->hasRedPointByRankType(getRankType()); }));
  RedPoint::addTo(child("btn_school"), whileAlive([this] { return _rankSystem->hasSchoolRankRedPoint(); }));
  // If the screen was opened without `tryEnter`, no page is loaded yet.
  if (!getList().getSelfRecord() && getList().getRecordCount() == 0) changeBoard(getRankType(), {});
}

// Called when the player comes back to this screen. Fetches the list of adventure stars anew, since the school ranking,
// which also shows it, has emptied it.
void RankMainMediator::resumeWithData(const Value& data) {
  RankScreenMediator::resumeWithData(data);
  if (getRankType() == RankType::kAdventureStars) changeBoard(getRankType(), {});
}

void RankMainMediator::onDispose() {
  // The keys are bare numbers and so name the lists without a sub id.
  _rankSystem->getRankModel()->cleanUpRankDataList({_rankTypes.begin(), _rankTypes.end()});
  RankScreenMediator::onDispose();
}

// In the configuration the arena's tab has the combat tab's name. Here they stand side by side and must differ.
std::string RankMainMediator::getTabName(int rankType) const {
  // Any type but the arena needs a configuration, because the result of `findConfig` is used
  // directly.
  return Strings::get(rankType == RankType::kArena ? "Rank_ArenaTab"
                                                   : _rankSystem->getRankModel()->findConfig(rankType)->tabText);
}

void RankMainMediator::buildTabs() {
  TabBarData bar;
  // `lock` is the state at the time of building. The click handler below asks for the tip again,
  // so a tab that has been unlocked since then can be opened.
  for (const int rankType : _rankTypes)
    bar.btnDatas.push_back(
        {.tabText = getTabName(rankType),
         .lock = !_rankSystem->getLockTip(rankType).empty(),
         .redPointFunc = whileAlive([=, this] { return _rankSystem->hasRedPointByRankType(rankType); })});
  bar.onClickTab = whileAlive([this](Node*, TouchEventType type, int tab) {
    // Tabs count from 1: tab 3 is `_rankTypes[2]`.
    const int rankType = _rankTypes[static_cast<size_t>(tab - 1)];
    const std::string tip = _rankSystem->getLockTip(rankType);
    // Acts only when the touch ends, so one tap gives one tip or one change of board. Tapping the
    // current board's tab fetches nothing.
    if (type == TouchEventType::kEnded && !tip.empty()) dispatch(ShowTipEvent(tip));
    if (type == TouchEventType::kEnded && tip.empty() && rankType != getRankType())
      changeBoard(rankType, bind(&RankMainMediator::markSelectedTab));
    // The answer is needed for every kind of touch event, so it depends on the lock alone.
    return tip.empty() ? TabAnswer::kSelect : TabAnswer::kRefuse;
  });
  _tabs = bindWidget<TabBtnWidget>("tabs");
  _tabs->initTabBtn(bar);
}

void RankMainMediator::markSelectedTab() {
  // The reverse of the click handler's step: a type at index 2 is tab 3.
  _tabs->refreshSelectBtn(static_cast<int>(std::ranges::find(_rankTypes, getRankType()) - _rankTypes.begin()) + 1);
}

void RankMainMediator::showHeader() {
  const RankConfig& config = getConfig();
  int column = 0;
  // Writes an empty text for a missing title, so that the former board's title doesn't stay.
  for (const std::string_view key : {config.topText1, config.topText2, config.topText3, config.topText4})
    setText("page.header.txt_" + std::to_string(++column), key.empty() ? "" : Strings::get(key));
  setText("page.header.txt_name", Strings::get(getRankType() == RankType::kClub ? "Club_Title" : "RankList_Player"));
  shiftColumn(child("page.header.txt_1"), config.offset1.x);
  shiftColumn(child("page.header.txt_2"), config.offset2.x);
  setText("page.txt_board", getTabName(getRankType()));
}

void RankMainMediator::decorateRow(Node* row) {
  shiftColumn(row->child("owner.txt_1"), getConfig().offset1.x);
  // Uses the same shifts as `showHeader`, which keeps values under their titles. The background of
  // the value moves along with its text.
  for (const char* path : {"owner.txt_2", "owner.value_bg"}) shiftColumn(row->child(path), getConfig().offset2.x);
}

void RankMainMediator::onFirstShown() {
  const BaseRankRecord* first = getList().getRecordByRank(1);
  if (!first) return;
  const bool isWorshipped = RankType::isWorshipped(getRankType());
  // Counts only on boards with worship. Elsewhere it is false, so the info button shows even if
  // the player holds the first place.
  const bool isOwn = isWorshipped && first->getRid() == _developSystem->getPlayer()->getRid();
  // On a worshipped board, another player in first place gives the worship button while a worship
  // is left, and the info button at 0. If the player is first, neither shows.
  const bool canWorship = isWorshipped && !isOwn && getList().getLeaveWorshipNum() > 0;
  setText("page.first.txt_worship", isWorshipped ? Strings::get(isOwn ? "RankRespect_Text3" : "RankRespect_Text1",
                                                                {{"num", getList().getReceivedWorshipNum()}})
                                                 : "");
  child("page.first.btn_worship")->setVisible(canWorship);
  child("page.first.btn_info")->setVisible(!canWorship && !isOwn);
  // Both steps are needed: the tabs refresh their own red points, and the event tells listeners
  // outside them.
  _tabs->refreshAllRedPoint();
  dispatch(Event(EVT_REDPOINT_REFRESH));
}

void RankMainMediator::onClickWorship() {
  _rankSystem->requestWorship(getRankType(), whileAlive([this](const Value& rewards) {
                                // Runs only once the answer is in, and swaps the worship button
                                // for the info button if no worship is left.
                                onFirstShown();
                                _developSystem->showRewards(rewards);
                              }));
}
