#pragma once

#include "qel/rules/club/ClubArenaRules.h"
#include "server/core/Record.h"

// The chest in which a player's time reward gathers. It fills at the rates that the player's score earns, for a day at
// most.
namespace ClubArenaChest {

// Sets the amounts that gather in a day. What has gathered so far is kept.
void setRates(Record& player, const ClubArenaRules::TimeReward& aDay);
// Fills the chest with what a day at these rates brings.
void fill(Record& player, const ClubArenaRules::TimeReward& aDay);

// Returns {canTakeReward, canTakeExtraReward, rewardFull}.
Value describe(const Record& player);
// Empties the chest and returns what the player got. What is less than a whole piece stays in it. Refuses the call if
// the chest hasn't filled for long enough.
Value take(Record& player);

}  // namespace ClubArenaChest
