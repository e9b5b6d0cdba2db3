#pragma once

#include "server/features/events/activity/Activities.h"

// The tasks of an event of any kind: its rows of "ActivityTask". The event keeps them under "taskList". They count from
// the run's start, and with `DailyReset` begin anew each day. Rewards that haven't been claimed when the day or the run
// ends are mailed.
namespace ActivityTasks {

// Answers the sub-command {`taskId`} with {`reward`}: `.on(Activities::kAct, "GOLDEGG:103", ActivityTasks::claim)`.
Value claim(Call& call, RunningActivity& activity);
void restart(RunningActivity& activity);
// For `Shares::kVeteran`: marks an open task as done, or as claimed too.
void finish(RunningActivity& activity, std::string_view taskId, bool isTaken);

}  // namespace ActivityTasks
