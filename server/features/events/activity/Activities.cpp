/*
 * Finds the events that run for a player, by id or by type, and checks whether the player may take
 * part. An event's fixed data comes from the table "Activity", its run from the player's
 * "activities". A child has no run of its own there: it is reached through the run of its parent.
 * `find` checks only that an event runs, while `findByType` and `require` also check its start and
 * condition.
 */
#include "server/features/events/activity/Activities.h"

#include "database/DataReader.h"
#include "qel/rules/ActivityRules.h"
#include "server/player/Conditions.h"

namespace {

// Returns the records of a table, grouped by the value of one of its columns.
Value groupRows(std::string_view table, const char* column) {
  Value groups = Value::map();
  for (const auto& [id, row] : DataReader::getDataTable(table).entries()) groups.edit(row[column].text()).add(row);
  return groups;
}

std::optional<RunningActivity> findRun(Record& player, std::string_view id) {
  const Value all = player["activities"];
  // A run can still be in the record after its end, so the time is checked too. `id` may name the
  // run itself or the event.
  for (const auto& [runId, state] : all.entries())
    if (ActivityRules::names(id, runId) && player.getServer().nowMs() < state["endTime"].asInt())
      return RunningActivity(player, runId);
  return {};
}

std::optional<RunningActivity> findChild(Record& player, std::string_view id, std::string_view childId) {
  const std::optional<RunningActivity> parent = findRun(player, id);
  // Without a running parent, or if this run of it doesn't list the child, there is no result.
  if (!parent || !parent->get({"subActivities", childId})) return {};
  return RunningActivity(player, parent->getId(), std::string(childId));
}

bool isOpenToHim(const RunningActivity& activity) {
  return activity.getStartTime() <= activity.player.getServer().now() &&
         Conditions::areMet(activity.player, activity.getRow()["ClientCondition"]);
}

}  // namespace

const Value& Activities::getRowsOf(std::string_view table, std::string_view realId) {
  // Each table is grouped once, at its first use, and then kept. Adding to a `std::map` doesn't
  // move its other entries, so references returned earlier stay valid.
  static std::map<std::string, Value, std::less<>> grouped;
  auto known = grouped.find(table);
  if (known == grouped.end())
    known = grouped.emplace(table, groupRows(table, table == "Activity" ? "Parent" : "Activity")).first;
  return known->second[realId];
}

const Value& Activities::getRowsOfType(std::string_view type) {
  static const Value kByType = groupRows("Activity", "Type");
  return kByType[type];
}

std::optional<RunningActivity> Activities::find(Record& player, std::string_view id) {
  const Value& row = DataReader::getRecordById("Activity", ActivityRules::getRealId(id));
  if (!row) return {};
  // A child is looked up by the parent named in its row, so callers can pass either kind of id.
  return row["Parent"].isOn() ? findChild(player, row["Parent"].text(), id) : findRun(player, id);
}

std::vector<RunningActivity> Activities::findByType(Record& player, std::string_view type) {
  std::vector<RunningActivity> found;
  for (const Value& row : getRowsOfType(type).items())
    if (const auto activity = find(player, row["Id"].text()); activity && isOpenToHim(*activity))
      found.push_back(*activity);
  return found;
}

RunningActivity Activities::require(Record& player, std::string_view id, std::string_view childId) {
  Conditions::requireUnlocked(player, ActivityRules::kFeature);
  const std::optional<RunningActivity> activity = findRun(player, id);
  Parameters::require(activity.has_value(), ActivityRules::kOver);
  // Checked for the parent even if a child is asked for, so a child can't be played while its
  // parent is closed.
  Parameters::require(isOpenToHim(*activity), GS_NOT_OPEN);
  if (childId.empty()) return *activity;
  const std::optional<RunningActivity> child = findChild(player, id, childId);
  Parameters::require(child.has_value());
  Parameters::require(isOpenToHim(*child), GS_NOT_OPEN);
  return *child;
}

void Activities::tellChanged(Record& player) { player.getServer().push(player.getId(), ActivityRules::kChangedPush); }
