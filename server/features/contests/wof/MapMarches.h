#pragma once

#include "foundation/Value.h"
#include "qel/rules/wof/WOFCell.h"
#include "qel/rules/wof/WOFKinds.h"
#include "server/battle/FoughtBattle.h"
#include "server/core/Record.h"
#include "server/features/contests/wof/MapForce.h"
#include "server/features/contests/wof/MapLand.h"
#include "server/features/contests/wof/MapTasks.h"

// Sends teams over the map: which team may start for which cell, and what happens when it arrives.
class MapMarches {
 public:
  explicit MapMarches(Record& player) : _player(player), _land(player), _force(player), _tasks(player) {}

  // Lets a team set out for a cell: to attack it, to pick up its item, or to be stationed there. Refuses the call if
  // the rules don't allow it.
  void startOff(StartOffType type, int team, WOFCell target, int64_t nowMs);
  // Lets the team of a marching task turn round where it is. Refuses the call if the team set out too long ago.
  void recall(const Value& task, int64_t nowMs);
  void arrive(const Value& task, int64_t nowMs);

  // Fights for a cell, which belongs to the player after a win, and keeps a report. The same `chance` gives the same
  // battle. Returns the ids of the fallen heroes.
  Value fight(int team, WOFCell cell, int64_t chance, int64_t nowMs);
  // Returns the reports, the newest first.
  Value getReports() const { return _land.getRecord()["reports"]; }

 private:
  void requireReach(WOFCell target) const;
  // Returns 0, or the error code that says why the cell can't be attacked.
  int findAttackProblem(WOFCell target) const;
  void dispatch(int team, WOFCell target, int64_t nowMs);
  void march(WOFScheduleTaskType type, int team, WOFCell target, int64_t nowMs);
  void arriveAtTarget(const Value& task, int64_t nowMs);
  Value makeBattle(int team, WOFCell cell) const;
  int64_t takeWounds(const FoughtBattle& fought, int team);
  void keepReport(const FoughtBattle& fought, Value report);

  Record& _player;
  MapLand _land;
  MapForce _force;
  MapTasks _tasks;
};
