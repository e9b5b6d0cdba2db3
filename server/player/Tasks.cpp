#include "server/player/Tasks.h"

#include <algorithm>

#include "database/DataReader.h"
#include "qel/rules/Rewards.h"
#include "server/player/Conditions.h"
#include "server/player/Payout.h"
#include "server/world/Mail.h"
#include "server/world/Townsfolk.h"

namespace {

constexpr const char* kTaskPlace = "taskCenter";
const TaskCounter kOwnTasks("Task");

bool isTaskUnlocked(const Record& player, const Value& row) {
  return !row["Unlock"].isOn() || Conditions::isUnlocked(player, row["Unlock"].text());
}

}  // namespace

void Tasks::openNew(Record& player) {
  if (Townsfolk::isOne(player.getId())) return;
  const Value open = player[kTaskPlace];
  for (const auto& [id, row] : DataReader::getDataTable("Task").entries())
    if (!open.has(id) && isTaskUnlocked(player, row)) kOwnTasks.open(player, kTaskPlace, id, player);
}

void Tasks::restart(Record& player, int type) {
  for (const auto& [id, row] : DataReader::getDataTable("Task").entries())
    if (row["Type"] == type && isTaskUnlocked(player, row)) kOwnTasks.open(player, kTaskPlace, id, player);
}

void Tasks::endSeason(Record& player, int type) {
  Mail::sendUntaken(player, "SeasonTasks", listUntaken(player, type));
  restart(player, type);
}

Value Tasks::listUntaken(const Record& player, int type) {
  const Value tasks = player[kTaskPlace];
  Value lists = Value::list();
  for (const auto& [id, task] : tasks.entries())
    if (const Value& row = DataReader::getRecordById("Task", id);
        row["Type"] == type && task["taskStatus"] == TaskCounter::kDone)
      lists.add(Payout::listOf(row["Reward"]));
  return Rewards::merge(lists);
}

void Tasks::count(const Deeds::Deed& deed) { kOwnTasks.count(deed.player, kTaskPlace, deed); }

Value Tasks::takeReward(Record& player, const std::string& taskId) {
  TaskCounter::take(player, kTaskPlace, taskId);
  const Value& row = DataReader::requireRecordById("Task", taskId);
  Deeds::note(player, "taskDone", 1, row["Type"].asText());
  return Payout::give(player, row["Reward"]);
}

int Tasks::countDone(const Record& player) {
  const Value tasks = player[kTaskPlace];
  return static_cast<int>(std::ranges::count_if(tasks.entries(), [](const Value::Entry& task) {
    return task.value["taskStatus"] == TaskCounter::kDone &&
           !DataReader::getDataByNameIdAndKey("Task", task.key, "Reward").empty();
  }));
}
