#pragma once

#include "database/DataReader.h"

// The special stages. `pointInfos`: point id to {`passed`, `bestShare`}.
namespace SpStageRules {

// True if the player's level is high enough and all points before this one are passed.
inline bool isPointOpen(const Value& stage, const Value& pointInfos, int64_t level, std::string_view pointId) {
  for (const Value& id : stage["Points"].items()) {
    if (id.text() == pointId) return level >= DataReader::requireRecordById("StageSpPoint", pointId)["Level"].asInt();
    if (!pointInfos[id.text()]["passed"].isOn()) break;
  }
  return false;
}

// Returns the share that is added to a stage's rewards if the player owns that many heroes of its list.
inline double getBonus(size_t ownedHeroes) {
  return DataReader::getConfigValue("StageSp_HeroBonus").asNumber() * static_cast<double>(ownedHeroes);
}

}  // namespace SpStageRules
