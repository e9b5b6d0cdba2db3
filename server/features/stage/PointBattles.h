#pragma once

#include "server/battle/FoughtBattle.h"
#include "server/features/stage/Campaign.h"

// The battles of the campaign's points, their stars, and each point's leaderboard.
namespace PointBattles {

// The player's team of that stage, with the point's helpers, against its enemies.
Value make(const Record& player, const Campaign::PointPlace& point);
// The star conditions that a won battle has met, by their numbers: {"1": true, "3": true}.
Value judgeStars(const Value& conditions, const FoughtBattle& fought);
// The weakest team that wins leads the board; of equal ones the quicker.
void rank(const Record& player, const Campaign::PointPlace& point, const FoughtBattle& fought);

}  // namespace PointBattles
