#pragma once

#include "server/player/TaskCounter.h"

// The player's own tasks: "taskCenter", from the table "Task". A feature only adds rows, and notes deeds.
namespace Tasks {

inline constexpr int kDailyType = 1;

// Those that the player doesn't have yet, once their `Unlock` is open.
void openNew(Record& player);
// All of a `Type` begin anew.
void restart(Record& player, int type);
// The same at the end of their season: rewards that still wait are mailed.
void endSeason(Record& player, int type);
void count(const Deeds::Deed& deed);
// Gives what came. Notes the deed "taskDone", with the task's `Type` as subject.
Value takeReward(Record& player, const std::string& taskId);
// What those of a `Type` pay whose reward waits.
Value listUntaken(const Record& player, int type);
// Those whose reward waits.
int countDone(const Record& player);

}  // namespace Tasks
