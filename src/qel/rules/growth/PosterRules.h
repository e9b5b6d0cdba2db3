#pragma once

#include <vector>

#include "foundation/Value.h"

namespace PosterRules {

// A model in which a hero can stand on the home screen.
struct Look {
  std::string modelId, nameKey;
  bool isOwned = false;
};
// Returns all looks of a hero: the usual one first, then the awakened one and the skins.
std::vector<Look> listLooks(const Value& player, std::string_view heroId);

}  // namespace PosterRules
