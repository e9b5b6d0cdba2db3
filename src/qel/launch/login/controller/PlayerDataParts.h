#pragma once

#include <span>
#include <string_view>

// Which System takes which part of the player's data at the login, in this order. A feature adds its line
// and overrides `Actor::syncLogin`, which gets the part's name and its value; Systems that no module brings
// are passed over.
struct PlayerDataPart {
  // A path into the answer; "" is all of it.
  std::string_view part;
  std::string_view system;
};

std::span<const PlayerDataPart> getPlayerDataParts();
