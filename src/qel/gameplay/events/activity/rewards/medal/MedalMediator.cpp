#include "qel/gameplay/events/activity/rewards/medal/MedalMediator.h"

#include "engine/anim/Clip.h"
#include "engine/nodes/Text.h"
#include "engine/widgets/Widgets.h"
#include "qel/assets/PlayerFacts.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/rows/Countdown.h"
#include "qel/assets/rows/GoalListWidget.h"
#include "qel/assets/rows/RewardRow.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/assets/widgets/TabController.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/events/activity/view/widgets/ActivityPoster.h"
#include "qel/gameplay/shared/boards/SpStageRuleMediator.h"
#include "qel/gameplay/shared/popups/BuyTimesMediator.h"
#include "qel/rules/RewardEventRules.h"
#include "qel/utils/links/UrlEntryManage.h"

namespace {

constexpr float kMedalBoardSeconds = 4;
constexpr const char* kMedalSwapPicture = "asset/ui/rewards/swap.svg";

}  // namespace

void MedalMediator::setupView() {
  getMedal().setOldLevel(getMedal().getLevel());
  getMedal().setRefreshTask(false);
  bindTopBar({"IR_Gold", "IR_Diamond"});
  fillActivityPoster(child("main.board"), getMedal());
  Countdown::start(child<Text>("main.head.txt_time"), {.endsAt = getMedal().getEndTime() / 1000});
  ui::onTap(*this, child("main.btn_rule"), [this] { showRules(*this, getMedal().getTabName(), "Medal_Rules"); });
  ui::onTap(*this, child("main.head.btn_level"), [this] { onClickBuyLevel(); });
  ui::onTap(*this, child("main.board.btn_master"), [this] { showOffers(); });
  const auto turnBoard = [this](float) {
    ++_board;
    showBoard();
  };
  getView()->schedule(whileAlive(turnBoard), kMedalBoardSeconds);
  bindLevels();
  bindTabs();
  showStanding();
  showBoard();
  mapEventListener(EVT_PLAYER_SYNCHRONIZED, &MedalMediator::refresh);
}

void MedalMediator::bindLevels() {
  _levels = LuaTableView::placeOn(
      child("main.levels.list"), {.cellNumFunc = whileAlive([this] { return getMedal().getLevelList().size(); }),
                                  .cellTemplate = Ref<Node>(child("clone_level")),
                                  .fillCell = whileAlive([this](Node* cell, int index) { fillLevel(cell, index + 1); }),
                                  .direction = ScrollDirection::kHorizontal,
                                  .gap = 4});
  _levels->setName("table");
  _levels->reloadData();
  const int waiting = getMedal().findLevelToClaim();
  _levels->scrollToCell(std::max((waiting > 0 ? waiting : getMedal().getLevel()) - 2, 0));
}

void MedalMediator::bindTabs() {
  const auto bindSwap = [this](Node* row, int index) {
    ui::onTap(*this, row->child("picture"), [this, task = _tasks[static_cast<size_t>(index)]] { onClickSwap(*task); });
  };
  _taskList = bindWidget<GoalListWidget>("main.tasks.goals", {.ground = Ground::kDark, .onFill = whileAlive(bindSwap)});
  const std::vector<Node*> tabs{child("main.tabs.levels"), child("main.tabs.daily"), child("main.tabs.weekly")};
  constexpr auto kReady = ActivityTaskStatus::kFinishNotGet;
  const Ref<MedalActivity> medal(&getMedal());
  RedPoint::addTo(tabs[0], [medal] { return medal->hasMedalReward(); });
  RedPoint::addTo(tabs[1], [medal] { return medal->getDailyTaskCountByStatus(kReady) > 0; });
  RedPoint::addTo(tabs[2], [medal] { return medal->getWeekTaskCountByStatus(kReady) > 0; });
  const auto select = [this](int tab) {
    _tab = tab;
    showTab();
  };
  autoManageObject(make<TabController>(tabs, onTab(whileAlive(select))))->selectTabByTag(kLevels);
}

void MedalMediator::refresh() {
  showStanding();
  showBoard();
  showTab();
  if (getMedal().getLevel() > getMedal().getOldLevel())
    ui::addClip(child("main.head.badge"), "flash_standin")->removeAtEnd();
  getMedal().setOldLevel(getMedal().getLevel());
}

void MedalMediator::showStanding() {
  using RewardEventRules::kMedalExpOfLevel;
  const bool isAtTop = getMedal().getLevel() >= getMedal().getMaxLevel();
  const int64_t exp = isAtTop ? kMedalExpOfLevel : getMedal().getExp();
  child("main.head.badge.master")->setVisible(getMedal().getIsBuyMasterMedal());
  setText("main.head.txt_level", Strings::get("Medal_Level", {{"level", getMedal().getLevel()}}));
  setText("main.head.txt_exp",
          isAtTop ? Strings::get("Medal_Top") : std::to_string(exp) + "/" + std::to_string(kMedalExpOfLevel));
  setText("main.head.txt_today", Strings::get("Medal_Today", {{"exp", getMedal().getSupplyExp().value_or(0)}}));
  child<Bar>("main.head.bar")->setPercent(100 * static_cast<float>(exp) / kMedalExpOfLevel);
  child("main.head.btn_level")
      ->setVisible(!isAtTop && getMedal().getBuyLevelTimes() < MedalActivity::getMaxBuyLevelTimes());
  auto* master = child<Button>("main.board.btn_master");
  master->setVisible(getMedal().hasMasterMedalBuy());
  master->setTitleText(Strings::get(getMedal().getIsBuyMasterMedal() ? "Medal_MoreLevels" : "Medal_Unlock"));
}

void MedalMediator::showBoard() {
  const Value boards = getMedal().getShowBoardList();
  const Value& board = boards[_board % boards.size()];
  const bool isOfLevel = board["boardType"] == MedalBoardType::kLevelReward;
  setText("main.board.txt_title", Strings::get(isOfLevel ? "Medal_LevelBoard" : "Medal_AllBoard", board));
  fillRewardRow(*this, child("main.board.rewards"),
                isOfLevel ? getMedal().getLevelRewards(board["level"].asInt32()) : board["rewards"]);
}

void MedalMediator::showTab() {
  child("main.levels")->setVisible(_tab == kLevels);
  child("main.tasks")->setVisible(_tab != kLevels);
  if (_tab == kLevels) return _levels->reloadData(true);
  _tasks = _tab == kDaily ? getMedal().getDailyTaskList() : getMedal().getWeekTaskList();
  std::ranges::sort(_tasks, ActivityTask::comesBefore);
  std::vector<GoalRow> goals;
  for (const Ref<ActivityTask>& task : _tasks) goals.push_back(describeTask(task));
  _taskList->refresh(std::move(goals));
  setText("main.tasks.txt_hint",
          _tab == kDaily ? Strings::get("Medal_SwapHint")
                         : Strings::get("Medal_WeekHint", {{"days", getMedal().getTimeFactor()["weekDays"]}}));
}

void MedalMediator::fillLevel(Node* cell, int level) {
  cell->setText("txt_level", std::to_string(level));
  cell->child("reached")->setVisible(level <= getMedal().getLevel());
  cell->child("glow")->setVisible(level % getMedal().getShowLevel() == 0);
  fillPrize(cell->child("student"), level, RewardEventRules::kMedalStudent);
  fillPrize(cell->child("master"), level, RewardEventRules::kMedalMaster);
}

void MedalMediator::fillPrize(Node* prize, int level, int type) {
  const ActivityTaskStatus status =
      getMedal().getLevelRewardGetStatus(getMedal().getLevelIdByLevel(level), type, level);
  const bool isLocked = type == RewardEventRules::kMedalMaster && !getMedal().getIsBuyMasterMedal();
  ui::showReward(*this, prize->child("icon"), getMedal().getLevelReward(level, type)[0], 0.76f);
  prize->child("lock")->setVisible(isLocked);
  prize->child("received")->setVisible(status == ActivityTaskStatus::kGet);
  prize->child("btn_take")->setVisible(status == ActivityTaskStatus::kFinishNotGet);
  prize->child("btn_take")->setGray(isLocked);
  ui::onTap(
      *this, prize->child("btn_take"), [this, level, type] { onClickPrize(level, type); }, "Se_Click_Common_1");
}

bool MedalMediator::canSwap(const ActivityTask& task) const {
  return _tab == kDaily && task.getStatus() == ActivityTaskStatus::kUnfinish;
}

GoalRow MedalMediator::describeTask(const Ref<ActivityTask>& task) {
  const auto claim = [this, task] {
    ActivityScreens::act(*this, getMedal(), 102, Value::map({{"taskId", task->getId()}}),
                         [this](const Value& data) { ui::toast(*this, "Medal_ExpGot", data); });
  };
  GoalRow goal = task->describe();
  goal.picture = canSwap(*task) ? kMedalSwapPicture : "asset/ui/rewards/medal_student.svg";
  return withTaskButton(std::move(goal), whileAlive(claim),
                        whileAlive([this, task] { openUrl(*this, task->getDestUrl()); }));
}

void MedalMediator::onClickPrize(int level, int type) {
  if (type == RewardEventRules::kMedalMaster && !getMedal().getIsBuyMasterMedal()) return showOffers();
  ActivityScreens::act(*this, getMedal(), 101, Value::map({{"level", level}, {"type", type}}));
}

void MedalMediator::onClickBuyLevel() {
  const auto buy = [this](BuyTimes::Order, Callback<void()> done) {
    ActivityScreens::act(*this, getMedal(), 104, {}, [done](const Value&) { done(); });
  };
  showPopup(*this, BuyTimes{.title = Strings::get("Medal_BuyLevel"),
                            .text = Strings::get("Medal_BuyLevel_Text", {{"level", getMedal().getLevel() + 1}}),
                            .picture = "asset/ui/rewards/medal_master.svg",
                            .priceList = "ActivityMedal_BuyLevel",
                            .bought = getMedal().getBuyLevelTimes(),
                            .most = MedalActivity::getMaxBuyLevelTimes(),
                            .onBuy = whileAlive(buy)});
}

void MedalMediator::onClickSwap(const ActivityTask& task) {
  if (!canSwap(task) || getMedal().isRefreshTask()) return;
  const auto swap = [this, id = task.getId()](BuyTimes::Order, Callback<void()> done) {
    ActivityScreens::act(*this, getMedal(), 103, Value::map({{"taskId", id}}), [this, done](const Value&) {
      done();
      ui::toast(*this, "Medal_Swapped");
    });
  };
  getMedal().setRefreshTask(true);
  showPopup(*this,
            BuyTimes{.title = Strings::get("Medal_Swap"),
                     .text = Strings::get("Medal_Swap_Text", {{"task", task.getTitle()}}),
                     .picture = kMedalSwapPicture,
                     .priceList = "ActivityMedal_BuyRefresh",
                     .bought = getMedal().getRefreshTaskTimes(),
                     .most = MedalActivity::getMaxRefreshTimes(),
                     .onBuy = whileAlive(swap)},
            [medal = Ref<MedalActivity>(&getMedal())](const Value&) { medal->setRefreshTask(false); });
}

void MedalMediator::showOffers() {
  dispatch(PopupEvent("MedalOfferView", Value::map({{"activityId", getMedal().getId()}})));
}
