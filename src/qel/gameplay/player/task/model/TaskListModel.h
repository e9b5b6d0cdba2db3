#pragma once

#include <map>
#include <string>
#include <vector>

#include "qel/gameplay/player/task/model/Condition.h"

// The lists of tasks, as the table "Task" numbers them.
enum class TaskType { kDaily = 1, kFlower = 2, kPeakBattle = 3, kBattleChessPvp = 4, kLadder = 16 };

// A task of the player: its record in the table "Task", and how far he got.
class Task : public Condition {
 public:
  explicit Task(const Value& config) : _config(config) {}

  TaskType getType() const { return static_cast<TaskType>(_config["Type"].asInt()); }
  // The conditions that the values of `getTaskValueList` count, one by one.
  const Value& getCondition() const { return _config["Condition"]; }
  const Value& getRewards() const { return _config["Reward"]; }
  std::string getUrl() const { return _config["URL"].asText(); }
  int getOrder() const { return _config["OrderNum"].asInt32(); }

 private:
  Value _config;
};

class TaskListModel : public Object {
 public:
  // Task id to its data, or "$nil" for a task that ended.
  void synchronize(const Value& tasks);
  void updateDelTasks(const Value& deleted);

  // What can be taken first, then what is to do, then what is done.
  std::vector<Ref<Task>> getTaskListByType(TaskType type) const;
  // Nothing when the player has no such task.
  const Task* getTaskById(std::string_view taskId) const;
  int getUnFinishedDailyTaskCount() const;
  bool hasReward(TaskType type) const;

 private:
  std::map<std::string, Ref<Task>, std::less<>> _tasks;
};
