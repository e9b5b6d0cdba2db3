#pragma once

#include <string>

#include "database/DataReader.h"

namespace Heroes {

// Returns the id of the record of "Skin" that a hero of "develop.heroes" wears, or "".
inline std::string findSkinId(const Value& hero) {
  for (const auto& [id, skin] : DataReader::getDataTable("Skin").entries())
    if (skin["BattleModel"] == hero["modelId"]) return id;
  return {};
}

}  // namespace Heroes
