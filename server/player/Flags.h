#pragma once

#include <string>

#include "server/core/Record.h"
#include "server/core/ServerHook.h"

// Small flags that the game keeps in the player's record, such as which fights the player has watched.
namespace Flags {

// Returns true if the player still has the thing to which a flag belongs. The key is the beginning of such flags,
// before the thing's id. At a login, flags of things that are gone are removed.
inline const ServerHook<bool(const Record& player, const std::string& id)> kHasThing{"Flags::kHasThing",
                                                                                     HookName::kOneForEachKey};

}  // namespace Flags
