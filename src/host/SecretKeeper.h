#pragma once

#include <string>
#include <string_view>

// Tokens and passwords that outlive the game. On disk they are encrypted with a key that only the
// player's account on this machine can read; nothing of them reaches a log.
namespace SecretKeeper {

// False when it is forgotten at the game's end, since it can't be written.
bool keep(std::string_view name, std::string_view secret);
// Empty when there is none, or when it was written with another key.
std::string get(std::string_view name);
void forget(std::string_view name);
// A random one, drawn when it is first asked for. Empty when it can't be kept: what hangs on it would be lost.
std::string findOrDraw(std::string_view name);

}  // namespace SecretKeeper
