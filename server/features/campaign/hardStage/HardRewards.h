#pragma once

#include "server/features/campaign/stage/Campaign.h"

// The two rewards of a hard point, which wait until the player takes them: "first" for the first win, "star" for three
// stars. The functions mark them as taken, and return what the caller must pay.
namespace HardRewards {

// Takes the reward "first" or "star" of a point. Refuses another type, and a reward that isn't earned or was taken
// before.
Value take(Record& player, const Campaign::PointPlace& point, std::string_view type);
// Takes all rewards that wait on the hard stage. Returns a list of rewards for each.
Value takeAll(Record& player);

}  // namespace HardRewards
