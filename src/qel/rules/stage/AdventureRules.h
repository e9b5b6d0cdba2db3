#pragma once

#include "foundation/Value.h"

// What the adventure earns while the player is away. Each boss that the player has beaten adds to the output of an
// hour. The output gathers in a box, which can be opened after some time and is full after a longer one. Times are
// seconds of the server's clock.
namespace AdventureRules {

inline constexpr int64_t kHour = 3600;

int64_t getSecondsToOpen();
int64_t getSecondsToFill();
// Returns for how many seconds a box has been filling that will be full at `endTime`.
int64_t getFilledSeconds(int64_t endTime, int64_t now);
// Returns what an output of `perHour` gives between two times.
double produce(double perHour, int64_t from, int64_t until);
// Returns the part of an amount that is paid: whole things only.
int64_t getWhole(double amount);
// Returns the contents with what that many seconds add. `contents` maps item ids to amounts, `output` item ids to
// amounts an hour.
Value addProduce(Value contents, const Value& output, int64_t seconds);
// Returns the whole things among the contents, as a list of rewards.
Value listWholeThings(const Value& contents);

// Adds what the first `stars` bosses of a point earn to `output`, which maps item ids to amounts an hour.
void addOutput(Value& output, const Value& pointRecord, int stars);
// Returns the entry for a boss (from 1) in a list that has one for each, or the last entry if the list is too short.
const Value& getOfBoss(const Value& list, int boss);
// Returns the type of the team that fights a boss. Each boss has one.
std::string_view getTeamType(int boss);

}  // namespace AdventureRules
