#pragma once

#include "server/core/Record.h"

// What a player's rise to the next level brings, and the energy that comes back by itself.
namespace PlayerGrowth {

// Adds experience, which may raise the level by one or several. Each level gives some energy.
void gainExperience(Record& player, int64_t experience);
// Adds the energy that has come back. The server calls it around each request.
void recoverEnergy(Record& player);

}  // namespace PlayerGrowth
