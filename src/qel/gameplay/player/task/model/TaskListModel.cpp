/*
 * Keeps the player's tasks by id in step with the server's changes and answers questions about
 * them. Changes are merged into the tasks already held, and the queries read the map anew, so
 * nothing has to be invalidated after a change.
 */
#include "qel/gameplay/player/task/model/TaskListModel.h"

#include <algorithm>
#include <tuple>

#include "qel/base/config/ConfigReader.h"

void TaskListModel::synchronize(const Value& tasks) {
  for (const auto& [taskId, data] : tasks.entries()) {
    if (data.text() == "$nil") {
      _tasks.erase(taskId);
      continue;
    }
    const Value& config = ConfigReader::getRecordById("Task", taskId);
    // A task that this version doesn't know can't be shown.
    if (config.isNothing()) continue;
    // `[]` puts a null entry in the map for a new id, and the next line must fill it, since the
    // queries use the entries without a null check. A known task is kept, so that a partial change
    // leaves its other values alone.
    Ref<Task>& task = _tasks[taskId];
    if (!task) task = make<Task>(config);
    task->synchronize(data);
  }
}

void TaskListModel::updateDelTasks(const Value& deleted) {
  for (const auto& [taskId, mark] : deleted.entries()) _tasks.erase(taskId);
}

std::vector<Ref<Task>> TaskListModel::getTaskListByType(TaskType type) const {
  std::vector<Ref<Task>> tasks;
  for (const auto& [id, task] : _tasks)
    if (task->getType() == type) tasks.push_back(task);
  auto rank = [](const Ref<Task>& task) {
    const int group = task->getStatus() == TaskStatus::kFinishNotGet ? 0
                      : task->getStatus() == TaskStatus::kUnfinish   ? 1
                                                                     : 2;
    return std::tuple(group, task->getOrder());
  };
  // Tasks with equal rank stay in the map's order, which compares ids as text: "10" comes before
  // "9".
  std::stable_sort(tasks.begin(), tasks.end(), [&](const auto& a, const auto& b) { return rank(a) < rank(b); });
  return tasks;
}

const Task* TaskListModel::getTaskById(std::string_view taskId) const {
  auto found = _tasks.find(taskId);
  return found == _tasks.end() ? nullptr : found->second.get();
}

int TaskListModel::getUnFinishedDailyTaskCount() const {
  return static_cast<int>(std::count_if(_tasks.begin(), _tasks.end(), [](const auto& entry) {
    return entry.second->getType() == TaskType::kDaily && !entry.second->isFinished();
  }));
}

bool TaskListModel::hasReward(TaskType type) const {
  return std::any_of(_tasks.begin(), _tasks.end(), [&](const auto& entry) {
    return entry.second->getType() == type && entry.second->getStatus() == TaskStatus::kFinishNotGet;
  });
}
