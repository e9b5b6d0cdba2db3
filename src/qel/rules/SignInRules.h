#pragma once

#include "foundation/Value.h"

// What has become of a day of the month. `kDoubleOpen`: taken once, and a higher VIP level takes it again.
enum class SignInStatus { kOpen = 0, kDoubleOpen = 1, kDone = 2 };

// What game and server must agree on about the sign-in calendar.
namespace SignInRules {

// The record in "MonthCheckIn" at a server time; nothing when there is none.
const Value& getMonth(int64_t now);
// From which VIP level a day (from 1) counts double; 0 for never, and in months that double for members.
int getDoubleVipLevel(const Value& month, int day);
bool doublesForVip(const Value& month, int day, int vipLevel);
bool doublesForMember(const Value& month, int day);
// The reward for many days that follows those taken, {`Days`, `Reward`}; nothing after the last.
const Value& getNextAccReward(int takenCount);

}  // namespace SignInRules
