#pragma once

#include "server/core/Record.h"
#include "server/core/ServerHook.h"

// What a player must have reached, as tables write it: {"LEVEL": 5, "STAGE": "M01P04"}.
namespace Conditions {

// Key: "LEVEL".
inline const ServerHook<bool(const Record& player, const Value& wanted)> kKey{"Conditions::kKey",
                                                                              HookName::kOneForEachKey};

// All of them; a key that nobody has registered is not met.
bool areMet(const Record& player, const Value& conditions);
// A feature of "UnlockSystem". `Operations::lockedBy` asks this for whole operations.
bool isUnlocked(const Record& player, std::string_view featureId);
void requireUnlocked(const Record& player, std::string_view featureId);

}  // namespace Conditions
