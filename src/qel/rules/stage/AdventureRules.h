#pragma once

#include "foundation/Value.h"

// What the adventure earns while the player is away. Each boss that he has beaten adds to an hour's output; it gathers
// in a box, which opens after an hour and is full after eight. Times are seconds of the server's clock.
namespace AdventureRules {

inline constexpr int64_t kHour = 3600;

int64_t getSecondsToOpen();
int64_t getSecondsToFill();
// How long a box has been filling that will be full at `endTime`.
int64_t getFilledSeconds(int64_t endTime, int64_t now);
// What comes of so much an hour between two times.
double produce(double perHour, int64_t from, int64_t until);
// Only whole things are paid.
int64_t getWhole(double amount);
// `contents` are item id to amount, `output` to an amount an hour.
Value addProduce(Value contents, const Value& output, int64_t seconds);
// As a list of rewards.
Value listWholeThings(const Value& contents);

// Adds to `output`, item id to an amount an hour, what the first `stars` bosses of a point earn.
void addOutput(Value& output, const Value& pointRecord, int stars);
// Of a list with an entry for each boss, from 1; its last for those that it lacks.
const Value& getOfBoss(const Value& list, int boss);
// Each boss meets a team of its own.
std::string_view getTeamType(int boss);

}  // namespace AdventureRules
