/*
 * Keeps the map's timed jobs in the player's record and finds them by type, field or end time.
 * Nothing here runs a task: `begin` only writes when it ends, and `MapSeason` asks `findDue` for
 * those whose time has come.
 */
#include "server/features/contests/wof/MapTasks.h"

#include <string>

#include "server/features/contests/wof/MapTasks.h"
#include "server/player/Inventory.h"

std::vector<Value> MapTasks::find(WOFScheduleTaskType type, std::string_view field, const Value& value) const {
  std::vector<Value> found;
  const Value all = getAll();
  for (const auto& [id, task] : all.entries())
    if (typeOf(task) == type && (field.empty() || task[field] == value)) found.push_back(task);
  return found;
}

bool MapTasks::hasOneAt(WOFCell cell) const {
  return has(WOFScheduleTaskType::kGiveUpGrid, "pos", cell.toValue()) ||
         has(WOFScheduleTaskType::kBuildFort, "pos", cell.toValue());
}

Value MapTasks::findDue(int64_t timeMs) const {
  Value due;
  const Value all = getAll();
  // Until a task is found, the bound is `timeMs` + 1, so for 100 a task that ends at 100 still
  // counts. A later one with the same end isn't smaller and doesn't replace it.
  for (const auto& [id, task] : all.entries())
    if (task["endTime"].asInt() < due["endTime"].asInt(timeMs + 1)) due = task;
  return due;
}

void MapTasks::begin(WOFScheduleTaskType type, int64_t startMs, int64_t durationMs, Value fields) {
  const std::string id = std::to_string(_player.add("playerForce.lastTaskId", 1));
  fields.set("id", id).set("schType", type).set("startTime", startMs).set("endTime", startMs + durationMs);
  _player.set({"playerForce", "schedules", id}, std::move(fields));
}

void chargeMapCosts(Record& player, const Value& costs) {
  for (const Value& cost : costs.items()) Inventory::take(player, cost["id"].text(), cost["amount"].asInt());
}

void refundMapCosts(Record& player, const Value& costs, double share) {
  // Without the small addition, 100 * 0.29 = 28.999999999999996 would be cut to 28 and not 29.
  for (const Value& cost : costs.items())
    Inventory::give(player, cost["id"].text(), static_cast<int64_t>(cost["amount"].asNumber() * share + 1e-6));
}
