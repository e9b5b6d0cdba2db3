#pragma once

#include "server/battle/FoughtBattle.h"
#include "server/features/campaign/stage/Campaign.h"

// The battles of the campaign's points, their stars, and each point's leaderboard.
namespace PointBattles {

// The mode of these battles in `Battles::begin`.
inline constexpr const char* kMode = "stage";

// Returns the battle of the player's team for that stage, with the point's helpers, against the point's enemies.
Value make(const Record& player, const Campaign::PointPlace& point);
// Returns a battle at a point that has several. `foes` holds this battle's fields, named as in "StagePoint".
Value makeAgainst(const Campaign::PointPlace& point, const Value& foes, const Value& playerData);

// What a win has cost: the number of fallen heroes, and the time.
struct Toll {
  int64_t fallen = 0, durationMs = 0;

  static Toll of(const FoughtBattle& fought) { return {std::ssize(fought.getFallen()), fought.getDurationMs()}; }
};
// True if a win with that toll meets the condition, {type: "Win", "Death" or "Time", value: the most fallen heroes, or
// seconds}.
bool isMet(const Value& condition, Toll toll);
// Returns the star conditions that a win has met, by their numbers: {"1": true, "3": true}.
Value judgeStars(const Campaign::PointPlace& point, Toll toll);
// Puts a win on the point's leaderboard if it is the player's best. The team with the lowest combat leads, and of equal
// ones the quicker. Points that can be won only once have no leaderboard.
void rank(const Record& player, const Campaign::PointPlace& point, const FoughtBattle& fought);

}  // namespace PointBattles
