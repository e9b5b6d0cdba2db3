#include <algorithm>

#include "database/DataReader.h"
#include "qel/rules/Rewards.h"
#include "server/features/activity/ActivityTasks.h"
#include "server/player/Payout.h"
#include "server/player/TaskCounter.h"

namespace {

const TaskCounter kActivityTasks("ActivityTask");

const Value& taskRowOf(std::string_view taskId) { return DataReader::getRecordById("ActivityTask", taskId); }

void countForActivities(const Deeds::Deed& deed) {
  for (const std::string& taskId : kActivityTasks.findTasks(deed)) {
    std::optional<RunningActivity> activity = Activities::find(deed.player, taskRowOf(taskId)["Activity"].text());
    if (!activity) continue;
    const RecordPath place = activity->locate("taskList");
    const Value before = deed.player.get(place / taskId);
    kActivityTasks.count(deed.player, place, taskId, deed);
    if (deed.player.get(place / taskId) != before) activity->touch();
  }
}

void restartDailyActivityTasks(RunningActivity& activity) {
  if (activity.getRow()["DailyReset"].isOn()) ActivityTasks::restart(activity);
}

Value listUnclaimedTasks(RunningActivity& activity) {
  Value lists = Value::list();
  const Value tasks = activity.get("taskList");
  for (const auto& [id, task] : tasks.entries())
    if (task["taskStatus"] == TaskCounter::kDone) lists.add(taskRowOf(id)["Reward"]);
  return Rewards::merge(lists);
}

// "loopLeft" counts the round that is being played too.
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
