/*
 * Holds a task's status and progress from the server and joins them with its configured texts and
 * rewards for display. Updates may be partial: a field that is absent keeps its old value.
 */
#include "qel/gameplay/events/activity/model/ActivityTask.h"

#include <algorithm>

#include "qel/assets/widgets/GoalRow.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"

ActivityTask::ActivityTask(std::string id, std::string table) : _id(std::move(id)), _table(std::move(table)) {}

void ActivityTask::synchronizeModel(const Value& data) {
  // Only an empty id is filled, so later data can't turn the task into another one.
  if (_id.empty()) _id = data["taskId"].asText();
  updateModel(data);
}

void ActivityTask::updateModel(const Value& data) {
  // Clamped to the known states, as the status later serves as an array index: 5 becomes 2.
  if (data.has("taskStatus")) _status = static_cast<ActivityTaskStatus>(std::clamp(data["taskStatus"].asInt32(), 0, 2));
  if (!data.has("taskValues")) return;
  _values.clear();
  for (const auto& [index, value] : data["taskValues"].entries())
    _values.push_back({value["currentValue"].asInt(), value["targetValue"].asInt()});
}

const Value& ActivityTask::getConfig() const { return ConfigReader::getRecordById(_table, _id); }

std::string ActivityTask::getTitle() const {
  return Strings::get(getDesc(), getCondition()[getCondition().size() - 1]);
}

GoalRow ActivityTask::describe() const {
  GoalRow goal{.title = getTitle(),
               .rewards = getConfig()["Reward"],
               .isMain = _status == ActivityTaskStatus::kFinishNotGet,
               .isDone = _status == ActivityTaskStatus::kGet};
  if (_values.empty()) return goal;
  goal.target = _values.back().targetValue;
  // Once finished, the row shows a full goal whatever the counter says: 3 of 5 stays 3/5 while
  // unfinished, then becomes 5/5.
  goal.current = _status == ActivityTaskStatus::kUnfinish ? _values.back().currentValue : goal.target;
  return goal;
}

bool ActivityTask::comesBefore(const Ref<ActivityTask>& a, const Ref<ActivityTask>& b) {
  auto placeOf = [](const ActivityTask& task) {
    // Status outweighs `OrderNum`: a claimable task with 9 (1, 9) precedes an unfinished one with
    // 1 (2, 1).
    return std::pair(kTaskStatusPriorityMap[static_cast<size_t>(task._status)], task.getOrderNum());
  };
  return placeOf(*a) < placeOf(*b);
}
