#include "qel/gameplay/events/activity/model/TaskActivity.h"

#include <algorithm>

#include "qel/base/config/ConfigReader.h"

void TaskActivity::synchronize(const Value& data) {
  BaseActivity::synchronize(data);
  for (const auto& [taskId, value] : data["taskList"].entries()) {
    if (ActivityTask* known = getActivityTaskById(taskId)) {
      known->updateModel(value);
    } else if (ConfigReader::getRecordById("ActivityTask", taskId)) {
      _taskList.push_back(make<ActivityTask>(taskId));
      _taskList.back()->synchronizeModel(value);
    }
  }
}

std::vector<Ref<ActivityTask>> TaskActivity::getSortActivityList() const {
  std::vector<Ref<ActivityTask>> sorted = _taskList;
  std::ranges::stable_sort(sorted, ActivityTask::comesBefore);
  return sorted;
}

ActivityTask* TaskActivity::getActivityTaskById(std::string_view taskId) const {
  const auto found = std::ranges::find_if(_taskList, [taskId](const auto& task) { return task->getId() == taskId; });
  return found == _taskList.end() ? nullptr : found->get();
}

int TaskActivity::getTaskCountByStatus(ActivityTaskStatus status) const {
  return static_cast<int>(std::ranges::count(_taskList, status, [](const auto& task) { return task->getStatus(); }));
}
