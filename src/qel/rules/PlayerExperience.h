#pragma once

#include <cstdint>

// What the player's own levels take.
namespace PlayerExperience {

// From a level to the next; 0 at the last one.
int64_t getNeeded(int64_t level);
// From so much within a level to the beginning of a later one; 0 once he is there.
int64_t getMissing(int64_t level, int64_t exp, int64_t wantedLevel);

}  // namespace PlayerExperience
