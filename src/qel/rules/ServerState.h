#pragma once

#include <optional>

#include "foundation/Value.h"

// The dot beside a server's name; a grey one is in maintenance.
enum class ServerState { kGreen = 0, kNormal = 1, kRed = 2, kGray = 3 };

// Why nobody may enter. Both codes leave the player at the login screen.
constexpr int kServerInMaintenance = 80104, kServerFull = 13701;

// From the server's entry in the list; nothing when that doesn't say.
inline std::optional<ServerState> readServerState(const Value& entry) {
  const bool isInMaintenance = entry["maintain"].asInt() == 1;
  const Value& state = entry.has("state") ? entry["state"] : entry["registerFull"];
  if (!entry.has("state") && isInMaintenance) return ServerState::kGray;
  if (state.isNothing()) return std::nullopt;
  const int64_t number = state.asInt();
  return number >= 0 && number <= 3 ? static_cast<ServerState>(number) : ServerState::kGreen;
}
