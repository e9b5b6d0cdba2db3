#pragma once

#include "foundation/Value.h"

namespace Rewards {

// Returns several lists of rewards as one. Equal rewards are summed, and stand in the order in which they first came.
Value merge(const Value& lists);

}  // namespace Rewards
