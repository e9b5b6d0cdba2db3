#pragma once

#include <map>
#include <string>
#include <vector>

#include "qel/gameplay/player/task/model/Condition.h"

// The lists of tasks. The numbers are those of the table "Task". Flower tasks can be done only once, daily ones each
// day.
enum class TaskType { kDaily = 1, kFlower = 2, kPeakBattle = 3, kBattleChessPvp = 4, kLadder = 16 };

// One of the player's tasks: its record in the table "Task", and the progress.
class Task : public Condition {
 public:
  explicit Task(const Value& config) : _config(config) {}

  TaskType getType() const { return static_cast<TaskType>(_config["Type"].asInt()); }
  // Returns the task's conditions. `getTaskValueList` has their values in the same order.
  const Value& getCondition() const { return _config["Condition"]; }
  const Value& getRewards() const { return _config["Reward"]; }
  std::string getUrl() const { return _config["URL"].asText(); }
  int getOrder() const { return _config["OrderNum"].asInt32(); }

 private:
  Value _config;
};

class TaskListModel : public Object {
 public:
  // Takes the server's changes: task ids to their data, or to "$nil" for a task that is gone.
  void synchronize(const Value& tasks);
  void updateDelTasks(const Value& deleted);

  // Returns the tasks of the list: first those whose reward can be taken, then the open ones, then the finished ones.
  std::vector<Ref<Task>> getTaskListByType(TaskType type) const;
  // Returns null if the player has no such task.
  const Task* getTaskById(std::string_view taskId) const;
  int getUnFinishedDailyTaskCount() const;
  bool hasReward(TaskType type) const;

 private:
  std::map<std::string, Ref<Task>, std::less<>> _tasks;
};
