#pragma once

#include <initializer_list>
#include <string_view>

#include "foundation/Value.h"

// What the campaign's tables promise, as lists of {`code`, `amount`}.
namespace StageRewards {

// Of a record of "Reward"; nothing for an id that it lacks.
Value getContent(const Value& rewardId);
// All that may fall at a place of the table "Drop".
Value getDrops(std::string_view place);

}  // namespace StageRewards
