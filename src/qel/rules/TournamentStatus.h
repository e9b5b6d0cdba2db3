#pragma once

// The phase of a heat.
namespace kZyvStatus {
enum : int { kNotOpen, kApply, kFrist, kFinal, kShow };
}
// Where the player stands in it.
namespace kMyStatus {
enum : int { kNone, kApply, kGameOver };
}

inline constexpr int kTournamentLocked = 11310, kTournamentCannotApply = 11302;
