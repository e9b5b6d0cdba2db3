#pragma once

#include <optional>
#include <string>
#include <vector>

#include "foundation/Value.h"

// `kFinishNotGet` means that the task is done and its reward can be taken. `kGet` means that the reward was taken.
enum class TaskStatus { kUnfinish = 0, kFinishNotGet = 1, kGet = 2 };

// The player's progress in a task or another goal. A goal may have several conditions, each with its own value.
class Condition : public Object {
 public:
  struct TaskValue {
    int64_t currentValue = 0, targetValue = 0;
  };

  // Takes the server's {`taskId`, `taskStatus`, `taskValues`: "0", "1" and so on to {`currentValue`, `targetValue`}}.
  // What is missing there keeps its value.
  void synchronize(const Value& data);

  const std::string& getId() const { return _id; }
  TaskStatus getStatus() const { return _status; }
  bool isFinished() const { return _status != TaskStatus::kUnfinish; }
  const std::vector<TaskValue>& getTaskValueList() const { return _taskValues; }
  // Returns the value of condition number `index`, counting from 1, or `std::nullopt` if there is none.
  std::optional<TaskValue> getTaskValueByIndex(size_t index) const;

 private:
  std::string _id;
  TaskStatus _status = TaskStatus::kUnfinish;
  std::vector<TaskValue> _taskValues;
};
