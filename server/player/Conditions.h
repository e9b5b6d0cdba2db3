#pragma once

#include "server/core/Record.h"
#include "server/core/ServerHook.h"

// Conditions that a player must meet, as tables write them: {"LEVEL": 5, "STAGE": "M01P04"}.
namespace Conditions {

// Returns true if the player meets a condition. The key is the condition's, such as "LEVEL".
inline const ServerHook<bool(const Record& player, const Value& wanted)> kKey{"Conditions::kKey",
                                                                              HookName::kOneForEachKey};

// True if all conditions are met. A condition whose key nobody has registered isn't met.
bool areMet(const Record& player, const Value& conditions);
// True if the player has unlocked a feature of "UnlockSystem". `Operations::lockedBy` checks this for whole operations.
bool isUnlocked(const Record& player, std::string_view featureId);
void requireUnlocked(const Record& player, std::string_view featureId);

}  // namespace Conditions
