/*
 * Shows one leaderboard per school tab on top of the shared ranking page. Tabs count from 1 and
 * match the entries of `kTabSchoolRankType` in order; `getTabOf` leads back from a leaderboard to
 * its tab. A tap marks the tab at once, but the type from `getRankType` follows only when the base
 * class shows the fetched page. After that the base class calls `showHeader`, `decorateRow` and
 * `onFirstShown`, which fit the columns, badges and reward box to the new type.
 */
#include "qel/gameplay/social/rank/view/SchoolRankMediator.h"

#include "engine/anim/Clip.h"
#include "engine/files/UserDefaults.h"
#include "engine/nodes/Actions.h"
#include "engine/widgets/ScrollViews.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/assets/widgets/TopInfoWidget.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/player/reset/ResetEvents.h"
#include "qel/gameplay/player/setting/controller/SettingSystem.h"
#include "qel/gameplay/player/setting/model/SettingModel.h"
#include "qel/gameplay/social/rank/RankEvents.h"
#include "qel/gameplay/social/rank/controller/RankSystem.h"
#include "qel/utils/qelAudio.h"

namespace {

// One badge for each tab, in the order of `kTabSchoolRankType`, as they are looked up by tab - 1.
// A new tab needs a badge here.
constexpr const char* kSchoolBadges[] = {"asset/ui/rank/badge_all.svg", "asset/ui/rank/badge_nanhai.svg",
                                         "asset/ui/rank/badge_beiqing.svg", "asset/ui/rank/badge_dongfang.svg",
                                         "asset/ui/rank/badge_xijing.svg"};
constexpr int kSchoolTabs = kTabSchoolRankType.size();

std::string getSchoolTitle(int tab) { return Strings::get(StringFormat("UniversityKing_Label{}", tab)); }

}  // namespace

void SchoolRankMediator::onRegister() {
  RankScreenMediator::onRegister();
  // A reward may be collected in the popup while this screen is open, so the box is brought up to
  // date by the event.
  mapEventListener(EVT_RESET_DONE, &SchoolRankMediator::onReset);
  mapEventListener(EVT_RANK_SCHOOL_REWARD_SUC, &SchoolRankMediator::showRewardBox);
}

void SchoolRankMediator::setupUIViewHierarchy(const Value& data) {
  RankScreenMediator::setupUIViewHierarchy(data);
  // A missing type becomes -1, for which `getTabOf` falls back to tab 1.
  const int tab = getTabOf(data["rankType"].asInt32(-1));
  buildTabs();
  _topInfo =
      bindWidget<TopInfoWidget>("topinfo_node", {.onBack = bind(&SchoolRankMediator::onClickBack), .hasAnim = true});
  // Needs both the buttons from `buildTabs` and `_topInfo`, whose title it sets, so it comes after
  // them. `setUpList` in turn must precede `showBoard`, which reloads the table.
  showTabAsSelected(tab);
  setUpList();
  showBoard(kTabSchoolRankType[static_cast<size_t>(tab - 1)]);
  ui::onTap(*this, child("page.first.box"), [this] { onClickRewardBox(); });
  qelAudio::play("Se_Pop_Common");
}

void SchoolRankMediator::onDispose() {
  // The rows belong to `RankSystem`'s model and would outlive the screen, so the lists of all its
  // tabs are cleaned up here.
  _rankSystem->getRankModel()->cleanUpRankDataList({kTabSchoolRankType.begin(), kTabSchoolRankType.end()});
  RankScreenMediator::onDispose();
}

void SchoolRankMediator::onClickBack() {
  // Stored before the event goes out, so that a red point which reads the time on refresh finds
  // the new one.
  UserDefaults::setText(RankSystem::kSchoolRankSeenKey, _rankSystem->getCurTimeStampStr());
  dispatch(Event(EVT_REDPOINT_REFRESH));
  dismiss();
}

std::string SchoolRankMediator::getMusicId() const { return _settingSystem->getSettingModel()->getBGMusicId(); }
int SchoolRankMediator::getMostRows() const {
  // Takes the place of the base class's fixed limit; `onPulled` stops paging at this number of
  // rows.
  return ConfigReader::getConfigValue("SchoolKingRank_Show_Number").asInt32();
}

// ---- Tabs

int SchoolRankMediator::getTabOf(int rankType) {
  const auto found = std::ranges::find(kTabSchoolRankType, rankType);
  return found == kTabSchoolRankType.end() ? 1 : static_cast<int>(found - kTabSchoolRankType.begin()) + 1;
}

void SchoolRankMediator::buildTabs() {
  constexpr float kSlide = 220, kTabStep = 68;
  auto* column = child<ScrollView>("tabs");
  // Five tabs of 68 need 340. A lower column gets an inner container of that height and bounces; a
  // higher one keeps its own height and doesn't.
  const float height = std::max(column->getHeight(), kTabStep * kSchoolTabs);
  column->setInnerContainerSize({column->getWidth(), height});
  column->setBounceEnabled(height > column->getHeight());
  for (int tab = 1; tab <= kSchoolTabs; ++tab) {
    // The copy is named by its tab number, under which `showTabAsSelected` finds it as "tabs.1"
    // and so on.
    Ref<Node> button = ui::copyOf(child("clone_tab"), std::to_string(tab));
    button->child<Image>("badge")->setPicture(kSchoolBadges[tab - 1]);
    for (const char* path : {"txt_normal", "txt_pressed"}) button->setText(path, getSchoolTitle(tab));
    // Buttons start 220 to the left and slide in one after another, from the top down: the first
    // after 2/15 s, the fifth after 6/15 s, each taking 2/15 s. In a container 340 high, the first
    // stands at y 272 and the fifth at 0.
    button->setPosition(-kSlide, height - kTabStep * static_cast<float>(tab));
    button->runAction(
        act::sequence({act::delay(static_cast<float>(tab + 1) / 15), act::moveBy(2.0f / 15, {kSlide, 0})}));
    button->setTouchEnabled(true);
    button->addTouchEventListener(whileAlive([this, tab](Node*, TouchEventType type) {
      if (type == TouchEventType::kEnded) onClickTab(tab);
    }));
    column->addChild(button);
    RedPoint::addTo(button.get(), whileAlive([this, tab] {
                      return _rankSystem->hasSchoolRankRedPointByType(kTabSchoolRankType[static_cast<size_t>(tab - 1)]);
                    }))
        ->offset(-4, -4);
  }
}

// Changes only the looks of the tabs and the title. The leaderboard shown is not touched, so the
// caller has to keep both in step.
void SchoolRankMediator::showTabAsSelected(int selected) {
  for (int tab = 1; tab <= kSchoolTabs; ++tab) {
    Node* button = child(StringFormat("tabs.{}", tab));
    for (const char* path : {"pressed", "txt_pressed"}) button->child(path)->setVisible(tab == selected);
    for (const char* path : {"normal", "txt_normal"}) button->child(path)->setVisible(tab != selected);
    button->child("badge")->setScale(tab == selected ? 0.5f : 0.4f);
  }
  _topInfo->updateTitle(getSchoolTitle(selected));
}

void SchoolRankMediator::onClickTab(int tab) {
  qelAudio::play("Se_Click_Common_Tab");
  if (tab == getTabOf(getRankType())) return;
  showTabAsSelected(tab);
  // If the request fails, `getRankType` still gives the leaderboard on show, so the mark goes back
  // to its tab: from tab 1, a failed change to tab 3 marks tab 1 again.
  changeBoard(kTabSchoolRankType[static_cast<size_t>(tab - 1)],
              whileAlive([this] { showTabAsSelected(getTabOf(getRankType())); }));
}

// ---- The board

void SchoolRankMediator::showHeader() {
  const bool isAdventure = getRankType() == RankType::kAdventureStars;
  setText("page.header.txt_1", Strings::get("Rank_Text6"));
  setText("page.header.txt_2", Strings::get(isAdventure ? "UniversityKing_List6" : "UniversityKing_List5"));
  setText("page.header.txt_4", Strings::get("Rank_Text_HeroNum"));
  child("page.header.txt_4")->setVisible(!isAdventure);
  // The fourth column is hidden for adventure stars, so the first moves over by 50. The 0 for the
  // other leaderboards is needed to bring it back to its place.
  shiftColumn(child("page.header.txt_1"), isAdventure ? 50 : 0);
}

// The base class calls this after the cell has refreshed the row, so what is set here stands. Own
// row and table rows alike must be set both ways, as they are used again when the tab changes.
void SchoolRankMediator::decorateRow(Node* row) {
  const bool isAdventure = getRankType() == RankType::kAdventureStars;
  auto* badge = row->child<Image>("owner.badge");
  badge->setPicture(kSchoolBadges[getTabOf(getRankType()) - 1]);
  badge->setVisible(true);
  row->child("owner.own_parts")->setVisible(false);
  row->child("owner.txt_4")->setVisible(!isAdventure);
  shiftColumn(row->child("owner.txt_1"), isAdventure ? 20 : 0);
}

void SchoolRankMediator::onFirstShown() {
  setText("page.txt_board", Strings::get(getConfig().tabText));
  child<Image>("page.badge")->setPicture(kSchoolBadges[getTabOf(getRankType()) - 1]);
  showRewardBox();
  dispatch(Event(EVT_REDPOINT_REFRESH));
}

void SchoolRankMediator::showRewardBox() {
  if (!child("page.first")->isVisible()) return;
  Node* place = child("page.first.box.place");
  if (place->getChildren().empty()) place->addChild(Clip::create("jiangli_gaoxiaopaihangjiangli"));
  // The cast holds because the clip added above is the first child of the place. It is created
  // once and used for all tabs.
  auto* box = static_cast<Clip*>(place->getChildren().front().get());
  if (!_rankSystem->hasSchoolRankRedPointByType(getRankType()))
    box->stopAt(1);
  else if (!box->isPlaying())
    box->playFrom(1);
}

void SchoolRankMediator::onClickRewardBox() {
  // Gathered before the request, so the popup gets the leaderboard that was shown at the tap, even
  // if the tab changes before the answer comes.
  const Value data = Value::map({{"tabIndex", getTabOf(getRankType())}, {"rankType", getRankType()}});
  _rankSystem->requestRankRewardInfos(getRankType(),
                                      whileAlive([this, data] { dispatch(PopupEvent("SchoolRankRewardView", data)); }));
}
