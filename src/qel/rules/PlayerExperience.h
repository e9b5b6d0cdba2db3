#pragma once

#include <cstdint>

// The experience that a player needs for their own levels.
namespace PlayerExperience {

// Returns the experience from that level to the next, or 0 at the last level.
int64_t getNeeded(int64_t level);
// Returns the experience that the player still needs for a higher level, with `exp` gathered within the present one.
// Returns 0 if the player has reached it.
int64_t getMissing(int64_t level, int64_t exp, int64_t wantedLevel);

}  // namespace PlayerExperience
