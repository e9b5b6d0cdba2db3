#pragma once

#include "server/features/campaign/stage/Campaign.h"

// What a win at a main, elite or hard point costs and brings.
namespace PointWins {

// Returns the error code if the player can't pay for one win, otherwise `GS_SUCCESS`.
int findRefusal(Record& player, const Campaign::PointPlace& point);
void requireMeans(Record& player, const Campaign::PointPlace& point);
// Charges the player for a win and pays its rewards, with those in `besides`. Returns {playerExp, goldReward,
// itemRewards}. Call it for wins only, since a defeat costs nothing.
Value settle(Record& player, const Campaign::PointPlace& point, int64_t begunAt, const Value& besides = {});
// Charges and pays for up to `times` wins without a fight, as many as the player can pay for. Adds the rewards of each
// to `wipes`.
void sweep(Record& player, const Campaign::PointPlace& point, int64_t times, Value& wipes);
// Sets the stars of a point if they are more than before. Returns the rewards for the first win and for all stars, if
// the player has just earned them. The caller must pay them.
Value keepStars(Record& player, const Campaign::PointPlace& point, int stars);

}  // namespace PointWins
