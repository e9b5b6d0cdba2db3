#pragma once

#include <string>

#include "server/core/Record.h"
#include "server/core/ServerHook.h"

// The small flags that the game keeps with the player, such as which fights he has watched.
namespace Flags {

// Key: how a flag begins that belongs to some thing, before the thing's id. It goes with the first login at which the
// player no longer has the thing.
inline const ServerHook<bool(const Record& player, const std::string& id)> kHasThing{"Flags::kHasThing",
                                                                                     HookName::kOneForEachKey};

}  // namespace Flags
