#pragma once

#include "foundation/Value.h"

// What places on a leaderboard earn: a list of ids of "RankReward", or of records of that form.
namespace RankBands {

// Returns the record that an entry of the list stands for: the entry itself, or the record of "RankReward" with that
// id. Throws if there is no such id.
const Value& read(const Value& entry);
// Returns the record whose band holds the place, or `Value()` if there is none.
Value find(const Value& bands, int64_t place);

}  // namespace RankBands
