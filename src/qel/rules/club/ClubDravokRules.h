#pragma once

#include "foundation/Value.h"

// What game and server must agree on about the club's treasure packs. A pack is {gems: item ids, rewardId}.
namespace ClubDravokRules {

inline constexpr int kGemsInPack = 5;

int64_t getPacksADay();
int64_t getReopensADay();
int64_t getFreeReopens();
// Diamonds for the next one after so many, before the player's effects; 0 while they are free, and when none is left.
int64_t getReopenPrice(int64_t reopens);
// The rewards of these packs, with equal things summed.
Value sumRewards(const Value& packs);

}  // namespace ClubDravokRules
