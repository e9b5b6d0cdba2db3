#pragma once

#include "server/core/Call.h"
#include "server/core/ServerHook.h"

// Using an item from the bag gives what lies in it, unless its kind does something else.
namespace ItemUse {

// Key: a `SubType` of "Item". The items are taken already; answers with the rewards that came, if any.
inline const ServerHook<Value(Call& call, const Value& item, int64_t count)> kKind{"ItemUse::kKind",
                                                                                   HookName::kOneForEachKey};

}  // namespace ItemUse
