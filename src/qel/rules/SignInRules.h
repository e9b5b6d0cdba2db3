#pragma once

#include "foundation/Value.h"

// The state of a day in the sign-in calendar. `kDoubleOpen`: taken once, and can be taken a second time by members or
// with a higher VIP level.
enum class SignInStatus { kOpen = 0, kDoubleOpen = 1, kDone = 2 };

// What game and server must agree on about the sign-in calendar.
namespace SignInRules {

// Returns the record of "MonthCheckIn" for a server time, or `Value()` if there is none.
const Value& getMonth(int64_t now);
// Returns the VIP level from which a day (from 1) counts double. Returns 0 if it never does, and in months that double
// their days for members instead.
int getDoubleVipLevel(const Value& month, int day);
bool doublesForVip(const Value& month, int day, int vipLevel);
bool doublesForMember(const Value& month, int day);
// Returns the next reward for signing in on many days, {`Days`, `Reward`}, after `takenCount` such rewards. Returns
// `Value()` after the last.
const Value& getNextAccReward(int takenCount);

}  // namespace SignInRules
