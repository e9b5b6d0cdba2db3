#pragma once

#include "server/core/Record.h"

// What a player's level brings, and what comes back to him by itself.
namespace PlayerGrowth {

// Experience may raise the level, also by several at once. Each level gives some energy.
void gainExperience(Record& player, int64_t experience);
// Brings the energy up to date. The server does so around each request.
void recoverEnergy(Record& player);

}  // namespace PlayerGrowth
