#pragma once

#include <string_view>

#include "foundation/Value.h"

// Where a player's card is opened from: it decides what the server tells about him.
namespace PlayerInfoShowEvn {
inline constexpr std::string_view kArena = "arena", kClubArena = "clubArena", kCommon = "common", kDefault = "Default";
}

namespace PlayerInfoConfig {

// A made-up player for looking at the card; nothing for environments without one.
Value getTextDataByShowType(std::string_view showType);

}  // namespace PlayerInfoConfig
