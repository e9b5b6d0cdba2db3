#pragma once

#include <string>
#include <string_view>

// Keeps tokens and passwords after the game has ended. They are encrypted on disk with a key that only the player's
// account on this machine can read, and are never logged.
namespace SecretKeeper {

// Returns false if the secret can't be written to disk, and will be forgotten at the game's end.
bool keep(std::string_view name, std::string_view secret);
// Returns "" if there is no such secret, or if it was written with another key.
std::string get(std::string_view name);
void forget(std::string_view name);
// Returns a random secret that is drawn at the first call. Returns "" if it can't be saved, since all that depends on
// it would be lost with the game's end.
std::string findOrDraw(std::string_view name);

}  // namespace SecretKeeper
