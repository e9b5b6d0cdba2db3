#pragma once

#include <initializer_list>
#include <string_view>

#include "foundation/Value.h"

// What the campaign's tables promise, as lists of {`code`, `amount`}.
namespace StageRewards {

// Returns the content of a record of "Reward", or `Value()` if there is no such record.
Value getContent(const Value& rewardId);
// Returns all that may drop at a place, which is a `Where` of the table "Drop".
Value getDrops(std::string_view place);

}  // namespace StageRewards
