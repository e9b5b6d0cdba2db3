#include <algorithm>

#include "database/DataReader.h"
#include "qel/rules/ActivityRules.h"
#include "qel/rules/Rewards.h"
#include "server/features/events/activity/ActivityTasks.h"
#include "server/player/Payout.h"
#include "server/player/TaskCounter.h"
#include "server/world/Mail.h"

namespace {

const TaskCounter kActivityTasks("ActivityTask");

const Value& taskRowOf(std::string_view taskId) { return DataReader::getRecordById("ActivityTask", taskId); }

// Returns the `taskList` of an event, or `Value()` if the player doesn't have the event. `activities` are the player's
// events. This is cheaper than making a `RunningActivity`.
const Value& peekAtTasks(const Value& activities, std::string_view realId) {
  const Value& parent = DataReader::getRecordById("Activity", realId)["Parent"];
  for (const auto& [runId, state] : activities.entries())
    if (ActivityRules::names(parent.isOn() ? parent.text() : realId, runId))
      return (parent.isOn() ? state["subActivities"][realId] : state)["taskList"];
  return activities[realId];
}

// This runs for every deed, and one sweep of a stage may note a hundred of them. Most tasks are done long before, so
// those are passed over first.
void countForActivities(const Deeds::Deed& deed) {
  const std::span<const std::string> taskIds = kActivityTasks.findTasks(deed);
  if (taskIds.empty()) return;
  const Value activities = deed.player["activities"];
  const Value* tasks = nullptr;
  for (const std::string& taskId : taskIds) {
    if (!tasks || !tasks->has(taskId)) tasks = &peekAtTasks(activities, taskRowOf(taskId)["Activity"].text());
    const Value& before = (*tasks)[taskId];
    if (before["taskStatus"] != TaskCounter::kOpen) continue;
    std::optional<RunningActivity> activity = Activities::find(deed.player, taskRowOf(taskId)["Activity"].text());
    if (!activity) continue;
    const RecordPath place = activity->locate("taskList");
    kActivityTasks.count(deed.player, place, taskId, deed);
    if (deed.player.get(place / taskId) != before) activity->touch();
  }
}

Value listUnclaimedTasks(RunningActivity& activity) {
  Value lists = Value::list();
  const Value tasks = activity.get("taskList");
  for (const auto& [id, task] : tasks.entries())
    if (task["taskStatus"] == TaskCounter::kDone) lists.add(taskRowOf(id)["Reward"]);
  return Rewards::merge(lists);
}

void restartDailyActivityTasks(RunningActivity& activity) {
  if (!activity.getRow()["DailyReset"].isOn()) return;
  Mail::sendUntaken(activity.player, "ActivityDay", listUnclaimedTasks(activity));
  ActivityTasks::restart(activity);
}

// Sets how many rounds the player can still play: in some events the tasks start over once all are claimed. The present
// round counts.
void beginLoops(RunningActivity& activity) { activity.set("loopLeft", activity.getSetting("loopTime")); }

void restartDailyLoops(RunningActivity& activity) {
  if (activity.getRow()["DailyReset"].isOn()) beginLoops(activity);
}

Value claimLoopedTask(Call& call, RunningActivity& activity) {
  const Value answer = ActivityTasks::claim(call, activity);
  const Value tasks = activity.get("taskList");
  const bool isRoundOver = std::ranges::all_of(
      tasks.entries(), [](const Value::Entry& task) { return task.value["taskStatus"] == TaskCounter::kTaken; });
  if (isRoundOver && activity.add("loopLeft", -1) > 0) ActivityTasks::restart(activity);
  return answer;
}

}  // namespace

Value ActivityTasks::claim(Call& call, RunningActivity& activity) {
  const Value& row = call.record("ActivityTask", "taskId");
  TaskCounter::take(call.player, activity.locate("taskList"), row["Id"].asText());
  activity.touch();
  return Value::map({{"reward", Payout::give(call.player, row["Reward"])}});
}

void ActivityTasks::restart(RunningActivity& activity) {
  for (const Value& row : Activities::getRowsOf("ActivityTask", activity.getRealId()).items())
    kActivityTasks.open(activity.player, activity.locate("taskList"), row["Id"].asText(), activity.player);
  activity.touch();
}

void ActivityTasks::finish(RunningActivity& activity, std::string_view taskId, bool isTaken) {
  Value task = activity.get({"taskList", taskId});
  if (task["taskStatus"] != TaskCounter::kOpen) return;
  const Value values = task["taskValues"];
  for (const auto& [index, value] : values.entries())
    task.edit("taskValues").edit(index).set("currentValue", value["targetValue"]);
  activity.set({"taskList", taskId}, task.set("taskStatus", isTaken ? TaskCounter::kTaken : TaskCounter::kDone));
}

extern const Operations kActivityTaskOperations = Operations()
                                                      .on(Deeds::kNoted, countForActivities)
                                                      .on(Activities::kBegin, ActivityTasks::restart)
                                                      .on(Activities::kNewDay, restartDailyActivityTasks)
                                                      .on(Activities::kEnd, listUnclaimedTasks)
                                                      .on(Activities::kAct, "TASK:101", ActivityTasks::claim)
                                                      .on(Activities::kBegin, "LOOPTASK", beginLoops)
                                                      .on(Activities::kNewDay, "LOOPTASK", restartDailyLoops)
                                                      .on(Activities::kAct, "LOOPTASK:101", claimLoopedTask);
