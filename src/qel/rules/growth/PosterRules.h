#pragma once

#include <vector>

#include "foundation/Value.h"

namespace PosterRules {

// A model in which a hero can stand on the home screen.
struct Look {
  std::string modelId, nameKey;
  bool isOwned = false;
};
// His own first, then the awakened one and his skins.
std::vector<Look> listLooks(const Value& player, std::string_view heroId);

}  // namespace PosterRules
