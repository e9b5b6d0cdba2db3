#pragma once

#include <vector>

#include "foundation/Value.h"
#include "qel/rules/wof/WOFCell.h"
#include "qel/rules/wof/WOFKinds.h"
#include "server/core/Record.h"

// The jobs on the player's world map that take time, such as marches and research; they aren't the player's usual
// tasks. They are in "playerForce.schedules": task id to {id, schType, startTime, endTime, ...}, with times in
// milliseconds.
class MapTasks {
 public:
  explicit MapTasks(Record& player) : _player(player) {}

  static WOFScheduleTaskType typeOf(const Value& task) {
    return static_cast<WOFScheduleTaskType>(task["schType"].asInt32());
  }

  Value getAll() const { return _player["playerForce"]["schedules"]; }
  // Returns the tasks of that type. If a field is given, only those in which it has that value.
  std::vector<Value> find(WOFScheduleTaskType type, std::string_view field = {}, const Value& value = {}) const;
  bool has(WOFScheduleTaskType type, std::string_view field, const Value& value) const {
    return !find(type, field, value).empty();
  }
  bool hasOneAt(WOFCell cell) const;
  // Returns the first task that ends at that time or earlier, or `Value()`. Of tasks that end together, it is the older
  // one.
  Value findDue(int64_t timeMs) const;

  void begin(WOFScheduleTaskType type, int64_t startMs, int64_t durationMs, Value fields);
  void drop(const Value& task) { _player.erase({"playerForce", "schedules", task["id"].text()}); }

 private:
  Record& _player;
};

// `costs` is a list of {id, amount}. `chargeMapCosts` refuses the call if the player has too little.
void chargeMapCosts(Record& player, const Value& costs);
void refundMapCosts(Record& player, const Value& costs, double share);
