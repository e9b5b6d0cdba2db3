#pragma once

#include <string>
#include <vector>

#include "foundation/Value.h"
#include "qel/gameplay/player/task/model/Condition.h"

// One of the week's tasks of the club's plane war: a row of "Task", with the player's progress.
class ClubPlaneGameTask {
 public:
  struct Progress {
    int64_t currentValue = 0, targetValue = 0;
  };

  // Returns false, and logs an error, if the task has no row.
  bool synchronize(const Value& data);
  // Updates the task's state, but never its id.
  void updateModel(const Value& data);
  // Takes the progress of each condition. Its keys count from "0".
  void updateTaskValue(const Value& values);

  const std::string& getId() const { return _id; }
  const std::string& getActivityId() const { return _activityId; }
  TaskStatus getStatus() const { return _status; }
  const std::vector<Progress>& getTaskValueList() const { return _taskValueList; }
  bool isProgressTask() const { return !_taskValueList.empty() && _taskValueList[0].targetValue != 0; }

  // These two return keys of texts.
  std::string getName() const { return _config["Name"].asText(); }
  std::string getDesc() const { return _config["Desc"].asText(); }
  std::string getDestUrl() const { return _config["URL"].asText(); }
  std::string getTaskIcon() const { return _config["TaskIcon"].asText(); }
  const Value& getCondition() const { return _config["Condition"]; }
  int getOrderNum() const { return _config["OrderNum"].asInt32(); }
  Value getReward() const { return Value::map({{"Content", _config["Reward"]}}); }

 private:
  void takeState(const Value& data);

  std::string _id, _activityId;
  TaskStatus _status = TaskStatus::kUnfinish;
  Value _config;
  std::vector<Progress> _taskValueList;
};
