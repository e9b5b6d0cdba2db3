#pragma once

#include <cmath>
#include <cstdint>
#include <string_view>

#include "foundation/Value.h"

// What game and server agree on about orders and what they buy.
namespace PaymentRules {

// The id of the payments' record in "UnlockSystem".
inline constexpr const char* kFeature = "Charge_System";
inline constexpr int kDeliveredPush = 1701, kFailedPush = 1702;
inline constexpr std::string_view kCreated = "CREATED", kSent = "ITEM_SEND_SUCCESS", kNotSent = "ITEM_SEND_FAIL";

// Returns the price of a record of "Pay" in cents of a dollar. The player's purse is counted in them in every region.
inline int64_t getCents(const Value& pay) { return std::llround(pay["Price"].asNumber() * 100); }

inline constexpr int64_t kDayMs = 86400 * 1000;

// Result codes. `kRunsTooLong`: the membership can only be renewed in its last days.
inline constexpr int kRunsTooLong = 52300, kNoMember = 52301, kVipTooLow = 52302, kPackFull = 52303;

}  // namespace PaymentRules

// The state of a gift that comes each day, each week or once.
enum class PrivilegeRewardStatus { kCannotGet = 0, kCanGet = 1, kHasGot = 2 };
// The state of an entry in the recharge guide. `kUnLock`: the entry isn't unlocked yet.
enum class ChargeGuideStatus { kUnLock = 0, kCanSee = 1, kHasSeen = 2 };
// The ids of the table "FirstRecharge".
enum class FirstRechargeCategory { kFirst = 1, kOneHundred = 2 };
enum class FirstRechargeRewardState { kCannot = 0, kCanGet = 1, kHasGot = 2 };
