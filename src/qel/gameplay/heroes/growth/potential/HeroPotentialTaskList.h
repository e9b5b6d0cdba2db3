#pragma once

#include <map>

#include "qel/gameplay/player/task/model/Condition.h"

// How far the conditions of one break are met: a value for each of their parameters.
using HeroPotentialTask = Condition;

// The conditions that are still open, by the potential's id.
class HeroPotentialTaskList {
 public:
  using TaskMap = std::map<std::string, Ref<HeroPotentialTask>, std::less<>>;

  void synchronize(const Value& data);
  // A list or a map of the ids whose conditions are met.
  void syncFinishData(const Value& data);

  // Null when there is none.
  const HeroPotentialTask* getConditionById(std::string_view id) const;
  const TaskMap& getTaskMap() const { return _taskMap; }

 private:
  TaskMap _taskMap;
};
