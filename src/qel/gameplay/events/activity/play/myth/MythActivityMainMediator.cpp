/*
 * Drives the contest's main screen. Tab 1 is a board of clubs fed from the ranking already in the
 * model; the other tabs are task pages that are built when first opened and then kept. After each
 * successful activity request, onFresh writes the score, refreshes the task pages built so far and
 * hands the board a new source. The members' ranking is requested only when the player taps the
 * button for the own club, and its popup opens once the data has arrived.
 */
#include "qel/gameplay/events/activity/play/myth/MythActivityMainMediator.h"

#include "engine/widgets/Layouts.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/assets/widgets/TabController.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/events/activity/controller/ActivitySystem.h"
#include "qel/gameplay/events/activity/controller/MythActivitySystem.h"
#include "qel/gameplay/events/activity/play/myth/MythActivityTaskMediator.h"
#include "qel/gameplay/events/activity/view/widgets/ActivityPoster.h"
#include "qel/gameplay/shared/boards/RankListWidget.h"
#include "qel/gameplay/shared/boards/RankRewardMediator.h"
#include "qel/utils/ShortNumber.h"
#include "qel/utils/links/UrlEntryManage.h"
#include "story/StoryDirector.h"
#include "vosk/Injector.h"

namespace {

// Tabs count from 1 and match the indexes of getActIdByIndex. Each needs a node "main.tabN", a
// group name and a child activity.
constexpr int kMythTabs = 3;

RankRow describeMythClub(const MythClubRankRecord& club) {
  return {.rank = club.getRank(),
          .name = club.getClubName(),
          .detail = Strings::get("Home_Level", {{"level", club.getClubLevel()}}),
          .clubIcon = club.getClubIcon(),
          .values = {FormatNumberToKMB(club.getValue())}};
}

}  // namespace

void MythActivityMainMediator::setupView() {
  bindTopBar({"IR_Myth", "IR_Power", "IR_Diamond"});
  startCountdown();
  bindRules(std::string(_activity->getType()) + "_Rule");
  fillActivityPoster(child("main.banner"), *_activity);
  setText("main.banner.txt_name", _activity->getTabName());
  setText("main.banner.txt_desc", Strings::get(_activity->getDesc()));
  bindSideButton("main.btn_shop", "MythRank_Shop",
                 [this] { openUrl(*this, "view://ShopView?viewType=push&shopId=Shop10"); });
  bindSideButton("main.page1.btn_club", "MythRank_MyClub", bind(&MythActivityMainMediator::onClickMyClub));
  bindSideButton("main.page1.btn_prizes", "Play_RankRewards", [this] {
    const MythClubRankRecord* own = getClubRanking().getSelfRecord();
    // A club without a place is passed as rank 0. The ranking is read at the tap, so the popup
    // gets the place as it stands then.
    showPopup(*this, RankRewards{.pages = {{.bands = readRankBands(getClubRanking().getActivityConfig()["RankReward"]),
                                            .ownRank = own ? own->getRank() : 0,
                                            .endsAt = _activity->getEndTime() / 1000}}});
  });
  // The board must be bound before onFresh runs, because showClubs uses _clubs at once.
  _clubs = bindWidget<RankListWidget>("main.page1.board", {Ground::kDark});
  bindTabs();
  onFresh();
  mapEventListener(EVT_ACTIVITY_REQUESTBYID_SUCC, &MythActivityMainMediator::onFresh);
  keepFresh();
}

// Relies on the config naming the clubs' ranking as the first child. The cast to a reference
// throws for a child of another type instead of giving null.
const MythClubRankActivity& MythActivityMainMediator::getClubRanking() const {
  return dynamic_cast<const MythClubRankActivity&>(*getMyth().getSubActivityById(getMyth().getActIdByIndex(1)));
}

void MythActivityMainMediator::bindTabs() {
  std::vector<Node*> buttons;
  for (int tab = 1; tab <= kMythTabs; ++tab) {
    Node* button = buttons.emplace_back(child("main.tab" + std::to_string(tab)));
    // Names count from 0 and tabs from 1, so tab 2 takes the name at index 1.
    button->setText("txt_name", Strings::get(getMyth().getGroupName()[tab - 1].text()));
    // The check holds a reference to the child, which keeps it alive as long as the red point may
    // ask. A child that isn't found shows no red point.
    RedPoint::addTo(button, [list = Ref<BaseActivity>(getMyth().getSubActivityById(getMyth().getActIdByIndex(tab)))] {
      return list && list->hasRedPoint();
    });
  }
  autoManageObject(make<TabController>(buttons, onTab([this](int tab) { showTab(tab); })))->selectTabByTag(1);
}

void MythActivityMainMediator::showTab(int tab) {
  child("main.page1")->setVisible(tab == 1);
  // Hide all task pages first; refreshView then makes the chosen one visible again. Tab 1 has no
  // task page, so it needs only the visibility set above.
  for (const auto& [other, page] : _taskPages) page->hideTableView();
  if (tab > 1) getTaskPage(tab).refreshView(tab);
}

// The map slot is taken by reference, so the assignment to `page` below also stores the new page
// for the next call.
MythActivityTaskMediator& MythActivityMainMediator::getTaskPage(int tab) {
  MythActivityTaskMediator*& page = _taskPages[tab];
  if (page) return *page;
  const Ref<Node> view = Layouts::load("asset/ui/play/myth_tasks");
  view->setName("page" + std::to_string(tab));
  // The page takes the place of page 1 in the layout, since only one of them shows at a time.
  view->setPosition(child("main.page1")->getPosition());
  child("main")->addChild(view);
  page = autoManageObject(make<MythActivityTaskMediator>());
  page->setView(view.get());
  // Injection has to come before enterWithData, which already looks up the task list through the
  // activity system.
  getInjector()->injectInto(page);
  page->enterWithData(_activity->getId(), getMyth().getActIdByIndex(tab));
  return *page;
}

void MythActivityMainMediator::onFresh() {
  setText("main.banner.txt_score", Strings::get("MythRank_OwnScore", {{"score", getMyth().getScore()}}));
  // Pages that are built but hidden are refreshed too, so they are up to date when their tab is
  // opened again.
  for (const auto& [tab, page] : _taskPages) page->refreshAllCell();
  showClubs();
}

void MythActivityMainMediator::showClubs() {
  const MythClubRankActivity& ranking = getClubRanking();
  // The source sends no request: it answers at once from the loaded records. It holds its own
  // reference to the ranking, so it stays valid as long as the board keeps it.
  auto deliverPage = [clubs = Ref<const MythClubRankActivity>(&ranking)](int64_t first, int64_t last,
                                                                         RankBoard::Deliver deliver) {
    RankPage page;
    // Stops at the first place not held. Asked for 1 to 20 with 13 clubs ranked, it delivers 13
    // rows.
    for (int64_t rank = first; rank <= last && clubs->getRecordByRank(rank); ++rank)
      page.rows.push_back(describeMythClub(*clubs->getRecordByRank(rank)));
    if (clubs->getSelfRecord()) page.own = describeMythClub(*clubs->getSelfRecord());
    deliver(page);
  };
  _clubs->show({.columns = {Strings::get("Play_Score")},
                .requestPage = deliverPage,
                .pageSize = ranking.getRequestRankCountPerTime(),
                .mostRows = ranking.getMaxCount(),
                .nameHeading = Strings::get("MythRank_Club")});
}

void MythActivityMainMediator::onClickMyClub() {
  // The members' ranking exists only for a player in a club, so others get a message and no
  // request is sent.
  if (!_storyDirector->ask("isInClub").isOn()) return ui::toast(*this, "MythRank_NoClub");
  const MythClubRankRecord* own = getClubRanking().getSelfRecord();
  // The reward comes from the clubs' ranking, which the popup doesn't read itself. Without a place
  // the value is empty, and the popup leaves out its reward row.
  const Value data = Value::map({{"activityId", _activity->getId()},
                                 {"activityChildId", getClubRanking().getId()},
                                 {"rewards", own ? own->getRewards() : Value()}});
  // Load the first page before opening the popup, because the popup reads the rows and the own
  // record from the model as soon as it enters.
  _activitySystem->getMythActivitySystem()->requestMythPlayerRankData(
      _activity->getId(), getClubRanking().getId(), 1, getClubRanking().getRequestRankCountPerTime(),
      onSuccess([this, data] { dispatch(PopupEvent("MythActivityPlayerRankTipView", data)); }));
}
