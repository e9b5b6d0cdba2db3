#include "qel/gameplay/clubs/battleChessPvp/view/popups/BattleChessPvpTasksMediator.h"

#include "qel/assets/rows/GoalListWidget.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/task/TaskEvents.h"
#include "qel/gameplay/player/task/controller/TaskSystem.h"

void BattleChessPvpTasksMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("AutoChessPVP_Tasks"));
  _rows = bindWidget<GoalListWidget>("main.rows");
  mapEventListener(EVT_TASK_REFRESHVIEW, &BattleChessPvpTasksMediator::refreshView);
  refreshView();
}

void BattleChessPvpTasksMediator::refreshView() {
  std::vector<GoalRow> rows;
  for (const Ref<Task>& task : _taskSystem->getTaskListModel()->getTaskListByType(TaskType::kBattleChessPvp)) {
    const Task::TaskValue progress = task->getTaskValueByIndex(1).value_or(Task::TaskValue());
    rows.push_back(withTaskButton({.title = Strings::get(task->getCondition()[0]["type"].text()),
                                   .current = progress.currentValue,
                                   .target = progress.targetValue,
                                   .rewards = task->getRewards(),
                                   .isDone = task->getStatus() == TaskStatus::kGet},
                                  whileAlive([this, id = task->getId()] { claim(id); })));
  }
  _rows->refresh(std::move(rows));
}

void BattleChessPvpTasksMediator::claim(const std::string& taskId) {
  _taskSystem->requestTaskReward(Value::map({{"taskId", taskId}}), whileAlive([this](const Value& data) {
                                   _developSystem->showRewards(data["rewards"]);
                                 }));
}
