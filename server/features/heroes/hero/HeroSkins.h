#pragma once

#include <string>

#include "database/DataReader.h"

namespace Heroes {

// Of one of "develop.heroes": the record of "Skin" that he wears, or "".
inline std::string findSkinId(const Value& hero) {
  for (const auto& [id, skin] : DataReader::getDataTable("Skin").entries())
    if (skin["BattleModel"] == hero["modelId"]) return id;
  return {};
}

}  // namespace Heroes
