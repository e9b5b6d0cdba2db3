#pragma once

#include <string>

#include "foundation/Value.h"

// Knows whether this game and its server fight battles by the same version of the rules.
namespace ServerVersion {

// Notes the version that the server names. Called at each login and reconnect, since the server may have been updated
// meanwhile.
void note(const Value& battleVersion);
// Returns a text that tells the player which side is older, the game or the server, and what to do; if two different
// versions have the same time, it only says that they differ. Returns "" while both have the same version, or if the
// game doesn't know its own.
std::string explain();
// Notes the version in the account login's answer. Returns the answer with the text of `explain` put before the
// server's news, which the login screen opens by itself.
Value announce(Value login);

}  // namespace ServerVersion
