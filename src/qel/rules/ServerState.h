#pragma once

#include <optional>

#include "foundation/Value.h"

// The dot beside a server's name; a grey one is in maintenance.
enum class ServerState { kGreen = 0, kNormal = 1, kRed = 2, kGray = 3 };

// The result codes for a server that is in maintenance or full. Both leave the player at the login screen. A full
// server still lets in players whose session hasn't ended.
constexpr int kServerInMaintenance = 80104, kServerFull = 13701;

// Returns the state that a server's entry in the list tells, or std::nullopt if it tells none.
inline std::optional<ServerState> readServerState(const Value& entry) {
  const bool isInMaintenance = entry["maintain"].asInt() == 1;
  const Value& state = entry.has("state") ? entry["state"] : entry["registerFull"];
  if (!entry.has("state") && isInMaintenance) return ServerState::kGray;
  if (state.isNothing()) return std::nullopt;
  const int64_t number = state.asInt();
  return number >= 0 && number <= 3 ? static_cast<ServerState>(number) : ServerState::kGreen;
}
