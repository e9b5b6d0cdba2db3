#pragma once

#include "server/core/Call.h"
#include "server/core/ServerHook.h"

// What happens when a player uses an item from the bag. An item whose kind isn't registered here gives its contents, or
// can't be used if it isn't made for that.
namespace ItemUse {

// Runs when an item is used, after it has been taken from the bag. The key is a `SubType` of "Item". Returns the
// rewards that the player got, if any.
inline const ServerHook<Value(Call& call, const Value& item, int64_t count)> kKind{"ItemUse::kKind",
                                                                                   HookName::kOneForEachKey};

}  // namespace ItemUse
