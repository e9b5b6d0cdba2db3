#pragma once

#include "server/features/campaign/stage/Campaign.h"

// What a win at a main, elite or hard point costs and brings.
namespace PointWins {

// Why he couldn't pay for one; else `GS_SUCCESS`.
int findRefusal(Record& player, const Campaign::PointPlace& point);
void requireMeans(Record& player, const Campaign::PointPlace& point);
// Only a win costs, and it pays in the same breath: {playerExp, goldReward, itemRewards}.
Value settle(Record& player, const Campaign::PointPlace& point, int64_t begunAt, const Value& besides = {});
// Up to `times` wins, as far as his means go. Adds what each paid to `wipes`.
void sweep(Record& player, const Campaign::PointPlace& point, int64_t times, Value& wipes);
// Keeps the best. Gives what the first pass and the last star bring.
Value keepStars(Record& player, const Campaign::PointPlace& point, int stars);

}  // namespace PointWins
