#pragma once

#include "server/battle/FoughtBattle.h"
#include "server/features/campaign/stage/Campaign.h"

// The adventure's road: "saStages.points", point id to {stars}, one for each boss beaten.
namespace Adventure {

// The first with a boss left; at the road's end the last.
const Campaign::PointPlace& getCurrentPoint(const Record& player);
// Item id to an amount an hour.
Value getOutput(const Record& player);

// Against the point's next boss. Gives the battle.
Value beginBattle(Record& player, const Campaign::PointPlace& point);
// Gives {pass}, and after a win also {stars, rewards}.
Value settleBattle(Record& player, const Campaign::PointPlace& point, const FoughtBattle& fought);

// Bosses count from 1.
Value makeBattle(const Record& player, const Campaign::PointPlace& point, int boss);

}  // namespace Adventure
