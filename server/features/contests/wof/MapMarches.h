#pragma once

#include "foundation/Value.h"
#include "qel/rules/wof/WOFCell.h"
#include "qel/rules/wof/WOFKinds.h"
#include "server/battle/FoughtBattle.h"
#include "server/core/Record.h"
#include "server/features/contests/wof/MapForce.h"
#include "server/features/contests/wof/MapLand.h"
#include "server/features/contests/wof/MapTasks.h"

// Teams under way: who may start off where, and what happens when they arrive.
class MapMarches {
 public:
  explicit MapMarches(Record& player) : _player(player), _land(player), _force(player), _tasks(player) {}

  // Refuses what the rules don't allow.
  void startOff(StartOffType type, int team, WOFCell target, int64_t nowMs);
  // It turns round on the spot.
  void recall(const Value& task, int64_t nowMs);
  void arrive(const Value& task, int64_t nowMs);

  // For the cell, with a report. The same `chance` gives the same battle. Gives the ids of the fallen.
  Value fight(int team, WOFCell cell, int64_t chance, int64_t nowMs);
  // The newest first.
  Value getReports() const { return _land.getRecord()["reports"]; }

 private:
  void requireReach(WOFCell target) const;
  // 0, or why the cell can't be fought for.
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
