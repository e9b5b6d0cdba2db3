#pragma once

#include <map>

#include "qel/gameplay/player/task/model/Condition.h"

// How far the conditions for breaking one potential are met: a value for each of their parameters.
using HeroPotentialTask = Condition;

// The potentials whose conditions for a break aren't all met yet, by the potential's id.
class HeroPotentialTaskList {
 public:
  using TaskMap = std::map<std::string, Ref<HeroPotentialTask>, std::less<>>;

  void synchronize(const Value& data);
  // Removes potentials whose conditions are met. `data` is a list of their ids, or a map that has the ids as its
  // values.
  void syncFinishData(const Value& data);

  // Returns null for a potential that isn't in the list.
  const HeroPotentialTask* getConditionById(std::string_view id) const;
  const TaskMap& getTaskMap() const { return _taskMap; }

 private:
  TaskMap _taskMap;
};
