#pragma once

#include <array>
#include <string>
#include <vector>

#include "foundation/Value.h"

struct GoalRow;

// The states of a task, with the server's numbers.
enum class ActivityTaskStatus { kUnfinish = 0, kFinishNotGet = 1, kGet = 2 };
// The place in a list by status: tasks that can be claimed come first, claimed ones last.
inline constexpr std::array kTaskStatusPriorityMap{2, 1, 3};

// One task of an event.
class ActivityTask : public Object {
 public:
  struct Progress {
    int64_t currentValue, targetValue;
  };

  // If `id` is empty, the task takes the id that comes with its first data.
  explicit ActivityTask(std::string id = {}, std::string table = "ActivityTask");
  void synchronizeModel(const Value& data);
  void updateModel(const Value& data);

  const std::string& getId() const { return _id; }
  const Value& getConfig() const;
  const Value& getCondition() const { return getConfig()["Condition"]; }
  int getOrderNum() const { return getConfig()["OrderNum"].asInt32(); }
  // Returns the id of the task's event, without the number of a run.
  std::string getActivityId() const { return getConfig()["Activity"].asText(); }
  std::string getDestUrl() const { return getConfig()["URL"].asText(); }
  // `getDesc` returns the key of the task's text, `getTitle` that text, filled in from the last condition.
  std::string_view getDesc() const { return getConfig()["Desc"].text(); }
  std::string getTitle() const;
  // Returns the reward in the form of a record of "Reward": {`Content`}.
  Value getReward() const { return Value::map({{"Content", getConfig()["Reward"]}}); }

  ActivityTaskStatus getStatus() const { return _status; }
  void setStatus(ActivityTaskStatus status) { _status = status; }
  // Returns the progress of each condition. Rows show the last one.
  const std::vector<Progress>& getTaskValueList() const { return _values; }
  // Returns what a goal row shows: title, progress and rewards, without a button.
  GoalRow describe() const;

  static bool comesBefore(const Ref<ActivityTask>& a, const Ref<ActivityTask>& b);

 private:
  std::string _id, _table;
  ActivityTaskStatus _status = ActivityTaskStatus::kUnfinish;
  std::vector<Progress> _values;
};
