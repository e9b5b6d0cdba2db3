#pragma once

#include "server/battle/FoughtBattle.h"
#include "server/features/campaign/stage/Campaign.h"

// The battles of the campaign's points, their stars, and each point's leaderboard.
namespace PointBattles {

// Of `Battles::begin`.
inline constexpr const char* kMode = "stage";

// The player's team of that stage, with the point's helpers, against its enemies.
Value make(const Record& player, const Campaign::PointPlace& point);
// For a point with several battles. `foes` are this one's fields, named as in "StagePoint".
Value makeAgainst(const Campaign::PointPlace& point, const Value& foes, const Value& playerData);

// What a win has cost.
struct Toll {
  int64_t fallen = 0, durationMs = 0;

  static Toll of(const FoughtBattle& fought) { return {std::ssize(fought.getFallen()), fought.getDurationMs()}; }
};
// {`type` "Win", "Death" or "Time", `value`}
bool isMet(const Value& condition, Toll toll);
// The star conditions that it has met, by their numbers: {"1": true, "3": true}.
Value judgeStars(const Campaign::PointPlace& point, Toll toll);
// The weakest team that wins leads the board; of equal ones the quicker.
void rank(const Record& player, const Campaign::PointPlace& point, const FoughtBattle& fought);

}  // namespace PointBattles
