#pragma once

#include "foundation/Value.h"

namespace Rewards {

// A list of reward lists as one, in which equal rewards are summed, in the order in which they first came.
Value merge(const Value& lists);

}  // namespace Rewards
