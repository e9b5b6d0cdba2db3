#include "qel/gameplay/events/miniGame/view/plane/PlaneWarClubGameRewardsTipMediator.h"

#include <algorithm>
#include <tuple>

#include "engine/nodes/Text.h"
#include "engine/widgets/Widgets.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/rows/RewardRow.h"
#include "qel/assets/widgets/PopupNormalWidget.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/server/Request.h"
#include "qel/base/systems/Conditionkeeper.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/events/miniGame/controller/MiniGameSystem.h"
#include "qel/gameplay/events/miniGame/controller/PlaneWarSystem.h"
#include "qel/gameplay/events/miniGame/model/clubMiniGame/ClubPlaneGameScoreList.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/reset/ResetEvents.h"
#include "qel/gameplay/player/task/controller/TaskSystem.h"
#include "qel/gameplay/player/task/model/Condition.h"
#include "qel/rules/miniGame/MiniGameRules.h"

void PlaneWarClubGameRewardsTipMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  _system = _miniGameSystem->getPlaneWarSystem();
  bindWidget<PopupNormalWidget>("main.bg_node",
                                {.title = Strings::get("ClubPlane_Rewards"), .onClose = [this] { close(); }});
  buildThresholds();
  sortTasks();
  _table = LuaTableView::placeOn(
      child("main.tasks"),
      {.cellNumFunc = [this] { return _tasks.size(); },
       .cellTemplate = Ref<Node>(child("cellpanel")),
       .fillCell = [this](Node* row, int index) { fillTaskRow(row, _tasks[static_cast<size_t>(index)]); }});
  showThresholds();
  mapEventListener(EVT_RESET_DONE, &PlaneWarClubGameRewardsTipMediator::onDayReset);
}

void PlaneWarClubGameRewardsTipMediator::buildThresholds() {
  const auto& thresholds = _system->getPlaneClubGameScoreListOj().getList();
  Node* bar = child("main.loading");
  for (const ClubPlaneGameScore& threshold : thresholds) {
    const int64_t score = threshold.getAmount();
    const Ref<Node> mark = ui::copyOf(child("clone_mark"), StringFormat("mark_{}", score));
    const float share = static_cast<float>(score) / static_cast<float>(thresholds.back().getAmount());
    mark->setPosition(bar->getPosition() + Vec2{share * bar->getWidth() * bar->getScaleX(), 0});
    child("main")->addChild(mark);
    mark->setText("txt_score", std::to_string(score));
    const Value& content = ConfigReader::getDataByNameIdAndKey("Reward", threshold.getRewardId(), "Content");
    ui::showReward(*this, mark->child("icon"), content[0], 0.55f);
    ui::onTap(
        *this, mark->child("claim"), [this, score] { claimThreshold(score); }, "Se_Click_Common_1");
  }
}

void PlaneWarClubGameRewardsTipMediator::showThresholds() {
  const int64_t total = _system->getClubGamePlaneData()->getWeeklyTotalScore();
  setText("main.combatlabel", std::to_string(total));
  int64_t highest = 1;
  for (const ClubPlaneGameScore& threshold : _system->getPlaneClubGameScoreListOj().getList()) {
    highest = threshold.getAmount();
    const TaskStatus status = _system->getPlaneClubGameScoreStatusById(highest);
    Node* mark = child(StringFormat("main.mark_{}", highest));
    mark->child("claim")->setVisible(status == TaskStatus::kFinishNotGet);
    mark->child("red_point")->setVisible(status == TaskStatus::kFinishNotGet);
    mark->child("taken")->setVisible(status == TaskStatus::kGet);
  }
  child<Bar>("main.loading")
      ->setPercent(std::min(100.f, 100 * static_cast<float>(total) / static_cast<float>(highest)));
}

void PlaneWarClubGameRewardsTipMediator::claimThreshold(int64_t score) {
  const Value params = Value::map({{"customType", MiniGameRules::kTakeWeeklyReward}, {"score", score}});
  _miniGameSystem->requestClubGameCustom(_system->getClubGamePlaneData()->getId(), params,
                                         onSuccess([this](const Value& data) {
                                           showThresholds();
                                           dispatch(Event(EVT_REDPOINT_REFRESH));
                                           _developSystem->showRewards(data["rewards"]);
                                         }));
}

void PlaneWarClubGameRewardsTipMediator::sortTasks() {
  _tasks = _system->getPlaneClubGameTaskListOj().getTaskList();
  std::ranges::sort(_tasks, {}, [](const ClubPlaneGameTask& task) {
    return std::tuple(task.getStatus() != TaskStatus::kFinishNotGet, task.getStatus(), task.getOrderNum());
  });
}

void PlaneWarClubGameRewardsTipMediator::fillTaskRow(Node* row, const ClubPlaneGameTask& task) {
  row->setText("titlelabel", Strings::get(task.getName()));
  row->setText("desclabel", Conditionkeeper::getConditionDesc(task.getCondition()[0]));
  const auto progress = task.isProgressTask() ? task.getTaskValueList()[0] : ClubPlaneGameTask::Progress{};
  row->setText("jindulabel",
               Strings::get("MiniPlaneText45", {{"num1", progress.currentValue}, {"num2", progress.targetValue}}));
  const Value reward = task.getReward();
  fillRewardRow(*this, row->child("rewards"), reward["Content"], TextAlign::kLeft);
  row->child("txt_open")->setVisible(task.getStatus() == TaskStatus::kUnfinish);
  row->child("has_received_img")->setVisible(task.getStatus() == TaskStatus::kGet);
  row->child("btn_claim")->setVisible(task.getStatus() == TaskStatus::kFinishNotGet);
  ui::onTap(
      *this, row->child("btn_claim"), [this, id = task.getId()] { claimTask(id); }, "Se_Click_Common_1");
}

void PlaneWarClubGameRewardsTipMediator::claimTask(const std::string& taskId) {
  _taskSystem->requestTaskReward(Value::map({{"taskId", taskId}}), whileAlive([this](const Value& data) {
                                   showTasksAnew();
                                   dispatch(Event(EVT_REDPOINT_REFRESH));
                                   _developSystem->showRewards(data["rewards"]);
                                 }));
}

void PlaneWarClubGameRewardsTipMediator::showTasksAnew() {
  sortTasks();
  _table->reloadData();
}

void PlaneWarClubGameRewardsTipMediator::onDayReset() {
  _system->requestPlaneClubGameTaskList(whileAlive([this](const Response&) {
    showTasksAnew();
    showThresholds();
  }));
}
