#pragma once

#include <array>
#include <string>
#include <vector>

#include "foundation/Value.h"

struct GoalRow;

// As the server numbers them.
enum class ActivityTaskStatus { kUnfinish = 0, kFinishNotGet = 1, kGet = 2 };
// By status, the place in a list: what can be claimed first, what was claimed last.
inline constexpr std::array kTaskStatusPriorityMap{2, 1, 3};

// One task of an event.
class ActivityTask : public Object {
 public:
  struct Progress {
    int64_t currentValue, targetValue;
  };

  // Without an id it takes that of its first data.
  explicit ActivityTask(std::string id = {}, std::string table = "ActivityTask");
  void synchronizeModel(const Value& data);
  void updateModel(const Value& data);

  const std::string& getId() const { return _id; }
  const Value& getConfig() const;
  const Value& getCondition() const { return getConfig()["Condition"]; }
  int getOrderNum() const { return getConfig()["OrderNum"].asInt32(); }
  // The real id of its event.
  std::string getActivityId() const { return getConfig()["Activity"].asText(); }
  std::string getDestUrl() const { return getConfig()["URL"].asText(); }
  // The key of a text, and that text filled with the last condition.
  std::string_view getDesc() const { return getConfig()["Desc"].text(); }
  std::string getTitle() const;
  // In the form of a record of "Reward": {`Content`}.
  Value getReward() const { return Value::map({{"Content", getConfig()["Reward"]}}); }

  ActivityTaskStatus getStatus() const { return _status; }
  void setStatus(ActivityTaskStatus status) { _status = status; }
  // One for each condition; the last one is shown.
  const std::vector<Progress>& getTaskValueList() const { return _values; }
  // Title, progress and rewards, without a button.
  GoalRow describe() const;

  static bool comesBefore(const Ref<ActivityTask>& a, const Ref<ActivityTask>& b);

 private:
  std::string _id, _table;
  ActivityTaskStatus _status = ActivityTaskStatus::kUnfinish;
  std::vector<Progress> _values;
};
