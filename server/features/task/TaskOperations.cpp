/*
 * Pays the rewards of tasks and of the activity boxes, each once. Both handlers check the player's
 * saved state, mark the reward as taken and then give it. At login, new tasks are opened before
 * the done ones are counted, so that the count can take them in.
 */
#include <algorithm>

#include "database/DataReader.h"
#include "server/core/Call.h"
#include "server/core/Operations.h"
#include "server/player/Inventory.h"
#include "server/player/Tasks.h"

namespace {

Value takeTaskReward(Call& call) {
  const std::string id = call.text("taskId");
  const Value task = call.player["taskCenter"][id];
  call.require(!task.isNothing());
  // Tested before `kDone`, as a task already paid would otherwise be reported as not done.
  call.require(task["taskStatus"].asInt() != Tasks::kTaken, GS_TAKEN_ALREADY);
  call.require(task["taskStatus"].asInt() == Tasks::kDone, GS_NOT_DONE);
  call.player.set({"taskCenter", id, "taskStatus"}, Tasks::kTaken);
  return Value::map({{"rewards", Inventory::give(call.player, DataReader::getDataByNameIdAndKey("Task", id, "Reward"),
                                                 call.server.now())}});
}

Value openBox(Call& call) {
  const Value& box = call.record("TaskBox", "liveness");
  Value taken = call.player["takenTaskBoxes"];
  const auto known = taken.items();
  call.require(std::find(known.begin(), known.end(), box["Id"]) == known.end(), GS_TAKEN_ALREADY);
  // The box's id is also the activity it needs: box 60 opens at a count of 60. Nothing is taken
  // away, so the same activity counts toward higher boxes too.
  call.require(Inventory::count(call.player, "IR_Activity") >= box["Id"].asInt(), GS_NOT_DONE);
  call.player.set("takenTaskBoxes", taken.add(box["Id"]));
  const Value& rewards = DataReader::getDataByNameIdAndKey("Reward", box["Reward"].asText(), "Content");
  return Value::map({{"rewards", Inventory::give(call.player, rewards, call.server.now())}});
}

void openTasks(Call& call, Value& extra) {
  Tasks::openNew(call.player);
  extra.set("canDrawTask", Tasks::countDone(call.player));
}

}  // namespace

extern const Operations kTaskOperations =
    Operations().on(10616, takeTaskReward).on(10617, openBox).onLogin(openTasks).onDone(Tasks::count);
