#pragma once

#include "foundation/Value.h"
#include "qel/rules/wof/WOFKinds.h"
#include "server/core/Record.h"
#include "server/features/contests/wof/MapForce.h"
#include "server/features/contests/wof/MapLand.h"
#include "server/features/contests/wof/MapTasks.h"

// A season on a player's world map, and the tasks that take time there, such as marches and research (`MapTasks`). They
// end in the order of their end times, with the same result whether the player is online or not.
class MapSeason {
 public:
  explicit MapSeason(Record& player) : _player(player), _land(player), _force(player), _tasks(player) {}

  // True if the player has a map in this season.
  static bool hasEntered(const Record& player) { return getInfo(player)["seasonId"].isOn(); }
  static Value getInfo(const Record& player) { return player["playerForce"]["mapInfos"][WOFGameMode::kPVE]; }
  // Finishes all tasks that are due, and the season if it is over.
  static void catchUp(Record& player);

  // Makes the player's map. In the first season, also gives the player a team and a gift.
  void begin();
  void finish(const Value& task, int64_t nowMs);
  // Cancels a task. For some tasks, the player gets back the costs or a part of them. Refuses the call if the task
  // can't be cancelled.
  void cancel(const Value& task, int64_t nowMs);
  // Call it after every change of land, tasks or research, to write what follows from it.
  void renew();

 private:
  void finishUpTo(int64_t timeMs);
  void end(int64_t endMs);
  void giveVeteransLead(int64_t nowMs);

  Record& _player;
  MapLand _land;
  MapForce _force;
  MapTasks _tasks;
};
