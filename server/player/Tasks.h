#pragma once

#include "server/player/TaskCounter.h"

// The player's own tasks from the table "Task", kept in "taskCenter". To have tasks, a feature adds rows and notes
// deeds.
namespace Tasks {

inline constexpr int kDailyType = 1;

// Begins the tasks that the player doesn't have yet, if the feature in their `Unlock` is open.
void openNew(Record& player);
// Starts all tasks of a `Type` over, if the feature in their `Unlock` is open.
void restart(Record& player, int type);
// Like `restart`, at the end of the tasks' season: rewards that haven't been taken are mailed.
void endSeason(Record& player, int type);
void count(const Deeds::Deed& deed);
// Gives the task's reward and returns what the player got. Notes the deed "taskDone" with the task's `Type` as its
// subject.
Value takeReward(Record& player, const std::string& taskId);
// Returns the rewards that the player hasn't taken yet for tasks of a `Type`.
Value listUntaken(const Record& player, int type);
// Returns how many tasks are done and have a reward that the player hasn't taken yet.
int countDone(const Record& player);

}  // namespace Tasks
