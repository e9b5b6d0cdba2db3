#pragma once

#include <optional>
#include <string>
#include <vector>

#include "foundation/Value.h"

// `kFinishNotGet`: done, and its reward waits.
enum class TaskStatus { kUnfinish = 0, kFinishNotGet = 1, kGet = 2 };

// How far the player got with one goal.
class Condition : public Object {
 public:
  struct TaskValue {
    int64_t currentValue = 0, targetValue = 0;
  };

  // {`taskId`, `taskStatus`, `taskValues`: "0", "1"... to {`currentValue`, `targetValue`}}; only what is there
  // changes.
  void synchronize(const Value& data);

  const std::string& getId() const { return _id; }
  TaskStatus getStatus() const { return _status; }
  bool isFinished() const { return _status != TaskStatus::kUnfinish; }
  const std::vector<TaskValue>& getTaskValueList() const { return _taskValues; }
  // From 1; nothing when there is none.
  std::optional<TaskValue> getTaskValueByIndex(size_t index) const;

 private:
  std::string _id;
  TaskStatus _status = TaskStatus::kUnfinish;
  std::vector<TaskValue> _taskValues;
};
