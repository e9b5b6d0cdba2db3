#pragma once

// The phases of a heat of the tournament.
namespace kZyvStatus {
enum : int { kNotOpen, kApply, kFrist, kFinal, kShow };
}
// How the player takes part in the heat.
namespace kMyStatus {
enum : int { kNone, kApply, kGameOver };
}

inline constexpr int kTournamentLocked = 11310, kTournamentCannotApply = 11302;
