#pragma once

#include "foundation/Value.h"

// What game and server must agree on about the club's treasure packs. A pack is {gems: item ids, rewardId}.
namespace ClubDravokRules {

inline constexpr int kGemsInPack = 5;

int64_t getPacksADay();
int64_t getReopensADay();
int64_t getFreeReopens();
// Returns the diamonds for rolling the packs again, before a `ConsumeEffectCache` changes the price. `reopens` is how
// often the player has done so today. Returns 0 while it is free, and when it can't be done any more.
int64_t getReopenPrice(int64_t reopens);
// Returns the rewards of these packs in one list, with equal ones summed.
Value sumRewards(const Value& packs);

}  // namespace ClubDravokRules
