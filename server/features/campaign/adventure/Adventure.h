#pragma once

#include "server/battle/FoughtBattle.h"
#include "server/features/campaign/stage/Campaign.h"

// The adventure's road. How far the player has come is in "saStages.points": point id to {stars}, one star for each
// boss beaten.
namespace Adventure {

// Returns the first point with an unbeaten boss, or the last point of the road if there is none.
const Campaign::PointPlace& getCurrentPoint(const Record& player);
// Returns what the beaten bosses earn, as item ids to amounts an hour.
Value getOutput(const Record& player);

// Begins the battle against the point's next boss and returns it. Refuses the call if the point is passed or locked.
Value beginBattle(Record& player, const Campaign::PointPlace& point);
// Pays for a win. Returns {pass}, and after a win also {stars, rewards}.
Value settleBattle(Record& player, const Campaign::PointPlace& point, const FoughtBattle& fought);

// Returns the battle against a boss of the point. `boss` counts from 1.
Value makeBattle(const Record& player, const Campaign::PointPlace& point, int boss);

}  // namespace Adventure
