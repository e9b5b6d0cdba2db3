#pragma once

#include "foundation/Value.h"

// What places on a leaderboard earn: a list of ids of "RankReward", or of records of that form.
namespace RankBands {

// An entry's record.
const Value& read(const Value& entry);
// The record whose band holds the place; nothing when none does.
Value find(const Value& bands, int64_t place);

}  // namespace RankBands
