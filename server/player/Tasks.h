#pragma once

#include "server/core/Record.h"

class Call;

// The player's tasks: "taskCenter", task id to {`taskId`, `taskStatus`, `taskValues`}. Their conditions stand in
// the table "Task".
namespace Tasks {

inline constexpr int kOpen = 0, kDone = 1, kTaken = 2;

// Those that the player doesn't have yet.
void openNew(Record& player);
// The daily ones begin anew, with the chests and the activity.
void restartDaily(Record& player);
// After a request: what it did, and the numbers that it changed.
void count(Call& call, int operation);
int countDone(const Record& player);

}  // namespace Tasks
