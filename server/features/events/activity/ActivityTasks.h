#pragma once

#include "server/features/events/activity/Activities.h"

// An event's rows of "ActivityTask", whatever its kind. They lie under "taskList", count from the run's start, begin
// anew each day with `DailyReset`, and are mailed when the run ends before they are claimed.
namespace ActivityTasks {

// The sub-command {`taskId`}, which answers {`reward`}: `.on(Activities::kAct, "GOLDEGG:103", ActivityTasks::claim)`.
Value claim(Call& call, RunningActivity& activity);
void restart(RunningActivity& activity);
// For the veteran's shares.
void finish(RunningActivity& activity, std::string_view taskId, bool isTaken);

}  // namespace ActivityTasks
