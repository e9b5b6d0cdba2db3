#pragma once

#include "foundation/Value.h"
#include "qel/rules/wof/WOFKinds.h"
#include "server/core/Record.h"
#include "server/features/contests/wof/MapForce.h"
#include "server/features/contests/wof/MapLand.h"
#include "server/features/contests/wof/MapTasks.h"

// Time on a player's map. Tasks end in the order of their end times, whether he is there or not, with the same outcome.
class MapSeason {
 public:
  explicit MapSeason(Record& player) : _player(player), _land(player), _force(player), _tasks(player) {}

  // Whether he has a map in this season.
  static bool hasEntered(const Record& player) { return getInfo(player)["seasonId"].isOn(); }
  static Value getInfo(const Record& player) { return player["playerForce"]["mapInfos"][WOFGameMode::kPVE]; }
  static void catchUp(Record& player);

  // Makes his map, and the first time his teams and techs.
  void begin();
  void finish(const Value& task, int64_t nowMs);
  // Refuses for a task that can't be taken back.
  void cancel(const Value& task, int64_t nowMs);
  // After every change: what follows from land, tasks and techs.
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
