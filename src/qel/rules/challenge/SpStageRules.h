#pragma once

#include "database/DataReader.h"

// The special stages. `pointInfos`: point id to {`passed`, `bestShare`}.
namespace SpStageRules {

// From its level on, once the point before it is passed.
inline bool isPointOpen(const Value& stage, const Value& pointInfos, int64_t level, std::string_view pointId) {
  for (const Value& id : stage["Points"].items()) {
    if (id.text() == pointId) return level >= DataReader::requireRecordById("StageSpPoint", pointId)["Level"].asInt();
    if (!pointInfos[id.text()]["passed"].isOn()) break;
  }
  return false;
}

// What so many owned heroes of a stage's list add to its rewards, as a share.
inline double getBonus(size_t ownedHeroes) {
  return DataReader::getConfigValue("StageSp_HeroBonus").asNumber() * static_cast<double>(ownedHeroes);
}

}  // namespace SpStageRules
