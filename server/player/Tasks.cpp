#include "server/player/Tasks.h"

#include <algorithm>

#include "database/DataReader.h"
#include "server/core/Call.h"

namespace {

constexpr int kDailyType = 1;

// One number of the player, such as "monthSignIn.signInSum".
int64_t numberAt(const Record& player, const Value& path) { return player.get(path.text()).asInt(); }

void open(Record& player, const std::string& id, const Value& record) {
  Value values = Value::map();
  int index = 0;
  for (const Value& condition : record["Condition"].items())
    values.set(std::to_string(index++), Value::map({{"currentValue", 0}, {"targetValue", condition["target"]}}));
  player.set({"taskCenter", id}, Value::map({{"taskId", id}, {"taskStatus", Tasks::kOpen}, {"taskValues", values}}));
}

// By how much a request brings a condition on, or what the player's record says now.
int64_t advance(const Record& player, const Value& condition, int64_t current, int operation, int64_t times) {
  if (condition.has("path"))
    current = numberAt(player, condition["path"]);
  else if (condition["operation"].asInt() == operation)
    current += times;
  return std::min(current, condition["target"].asInt());
}

void renew(Record& player, int operation, int64_t times) {
  for (const auto& [id, record] : DataReader::getDataTable("Task").entries()) {
    const Value task = player["taskCenter"][id];
    if (task.isNothing() || task["taskStatus"].asInt() != Tasks::kOpen) continue;
    bool isDone = true;
    int index = 0;
    for (const Value& condition : record["Condition"].items()) {
      const std::string key = std::to_string(index++);
      const int64_t before = task["taskValues"][key]["currentValue"].asInt();
      const int64_t now = advance(player, condition, before, operation, times);
      if (now != before) player.set({"taskCenter", id, "taskValues", key, "currentValue"}, now);
      isDone = isDone && now >= condition["target"].asInt();
    }
    if (isDone) player.set({"taskCenter", id, "taskStatus"}, Tasks::kDone);
  }
}

}  // namespace

void Tasks::openNew(Record& player) {
  for (const auto& [id, record] : DataReader::getDataTable("Task").entries())
    if (!player["taskCenter"].has(id)) open(player, id, record);
  renew(player, 0, 0);
}

void Tasks::restartDaily(Record& player) {
  for (const auto& [id, record] : DataReader::getDataTable("Task").entries())
    if (record["Type"].asInt() == kDailyType) open(player, id, record);
  player.set("takenTaskBoxes", Value::list());
  player.set("bag.items.IR_Activity.count", 0);
  renew(player, 0, 0);
}

void Tasks::count(Call& call, int operation) {
  renew(call.player, operation, std::max<int64_t>(1, call["count"].asInt(1)));
}

int Tasks::countDone(const Record& player) {
  const Value all = player["taskCenter"];
  const auto tasks = all.entries();
  return static_cast<int>(std::count_if(tasks.begin(), tasks.end(),
                                        [](const auto& entry) { return entry.value["taskStatus"].asInt() == kDone; }));
}
