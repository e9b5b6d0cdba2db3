#pragma once

#include "server/features/campaign/stage/Campaign.h"

// A hard point keeps two rewards until they are fetched: "first" for its first win, "star" for three stars. These give
// what is to be paid.
namespace HardRewards {

// Refuses one that is unknown, unearned or taken.
Value take(Record& player, const Campaign::PointPlace& point, std::string_view type);
// A list for each that waits, on all maps.
Value takeAll(Record& player);

}  // namespace HardRewards
