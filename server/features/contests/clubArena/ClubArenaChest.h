#pragma once

#include "qel/rules/club/ClubArenaRules.h"
#include "server/core/Record.h"

// A player's time reward. It gathers at the rates that he has at the time, for a day at most.
namespace ClubArenaChest {

// What has gathered so far stays. With no rates nothing gathers.
void setRates(Record& player, const ClubArenaRules::TimeReward& aDay);
// As if a day had passed at these rates.
void fill(Record& player, const ClubArenaRules::TimeReward& aDay);

// {canTakeReward, canTakeExtraReward, rewardFull}
Value describe(const Record& player);
// Gives what came; what is less than a whole piece stays. Refuses before the first period is over.
Value take(Record& player);

}  // namespace ClubArenaChest
