/*
 * Keeps the week's tasks in the order in which they were added. `synchronize` starts over from a
 * full list, while `updateTasks` merges changes into it and may append new tasks. Both add tasks
 * through `add`, which drops those without a row.
 */
#pragma once

#include <algorithm>
#include <vector>

#include "foundation/Value.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/gameplay/events/miniGame/model/clubMiniGame/ClubPlaneGameTask.h"
#include "qel/gameplay/player/task/model/Condition.h"
#include "qel/rules/miniGame/MiniGameRules.h"

class ClubPlaneGameTaskList {
 public:
  // Replaces all tasks.
  void synchronize(const Value& tasks) {
    _tasks.clear();
    for (const Value& data : tasks.items()) add(data);
  }

  // Takes changes of the player's tasks, by task id. Tasks that don't belong to this game are ignored.
  void updateTasks(const Value& changes) {
    for (const auto& [id, data] : changes.entries()) {
      const Value& row = ConfigReader::getRecordById("Task", id);
      // The changes cover tasks of other kinds too, so the row's type decides which ones belong
      // here.
      if (!row || row["Type"] != MiniGameRules::kClubTaskType) continue;
      if (const auto known = std::ranges::find(_tasks, id, &ClubPlaneGameTask::getId); known != _tasks.end())
        known->updateModel(data);
      else
        add(Value(data).set("taskId", id));
    }
  }

  const std::vector<ClubPlaneGameTask>& getTaskList() const { return _tasks; }
  bool hasRedPoint() const {
    // One task in the state `kFinishNotGet` is enough.
    return std::ranges::count(_tasks, TaskStatus::kFinishNotGet, &ClubPlaneGameTask::getStatus) > 0;
  }

 private:
  void add(const Value& data) {
    if (ClubPlaneGameTask task; task.synchronize(data)) _tasks.push_back(std::move(task));
  }

  std::vector<ClubPlaneGameTask> _tasks;
};
