#pragma once

#include <string_view>

#include "foundation/Value.h"

// The place from which a player's card is opened. It decides what the server tells about the player.
namespace PlayerInfoShowEvn {
inline constexpr std::string_view kArena = "arena", kClubArena = "clubArena", kCommon = "common", kDefault = "Default";
}

namespace PlayerInfoConfig {

// Returns a made-up player to try the card with, or `Value()` if `showType` has none.
Value getTextDataByShowType(std::string_view showType);

}  // namespace PlayerInfoConfig
