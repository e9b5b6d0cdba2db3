#pragma once

#include "foundation/Value.h"

// What places on a leaderboard earn: a list of ids of "RankReward", or of records of that form.
namespace RankBands {

// Returns the record of an entry of such a list.
const Value& read(const Value& entry);
// Returns the record whose band holds the place, or `Value()` if there is none.
Value find(const Value& bands, int64_t place);

}  // namespace RankBands
