#pragma once

#include <vector>

#include "foundation/Value.h"
#include "qel/rules/wof/WOFCell.h"
#include "qel/rules/wof/WOFKinds.h"
#include "server/core/Record.h"

// The player's timed tasks, "playerForce.schedules": id to {id, schType, startTime, endTime, ...}, in milliseconds.
class MapTasks {
 public:
  explicit MapTasks(Record& player) : _player(player) {}

  static WOFScheduleTaskType typeOf(const Value& task) {
    return static_cast<WOFScheduleTaskType>(task["schType"].asInt32());
  }

  Value getAll() const { return _player["playerForce"]["schedules"]; }
  // Those of that type; with a field, only where it has that value.
  std::vector<Value> find(WOFScheduleTaskType type, std::string_view field = {}, const Value& value = {}) const;
  bool has(WOFScheduleTaskType type, std::string_view field, const Value& value) const {
    return !find(type, field, value).empty();
  }
  bool hasOneAt(WOFCell cell) const;
  // The first that ends up to that time; of equals the older one.
  Value findDue(int64_t timeMs) const;

  void begin(WOFScheduleTaskType type, int64_t startMs, int64_t durationMs, Value fields);
  void drop(const Value& task) { _player.erase({"playerForce", "schedules", task["id"].text()}); }

 private:
  Record& _player;
};

// Lists of {`id`, `amount`}. The first refuses the call when he has too little.
void chargeMapCosts(Record& player, const Value& costs);
void refundMapCosts(Record& player, const Value& costs, double share);
