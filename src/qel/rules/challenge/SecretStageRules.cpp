#include "qel/rules/challenge/SecretStageRules.h"

#include <algorithm>

#include "database/DataReader.h"

namespace SecretStageRules {

const Value& findMapOf(std::string_view pointId) {
  static const Value kNoMap;
  for (const auto& [id, map] : DataReader::getDataTable("StageStarMap").entries())
    if (std::ranges::count(map["Points"].items(), Value(pointId))) return map;
  return kNoMap;
}

bool isMapPassed(const Value& passed, std::string_view mapId) {
  const Value& points = DataReader::getDataByNameIdAndKey("StageStarMap", mapId, "Points");
  return !points.empty() && std::ranges::all_of(points.items(), [&](const Value& id) { return passed.has(id.text()); });
}

bool isMapOpen(const Value& passed, int64_t level, const Value& map) {
  return level >= map["Level"].asInt() && (!map["PreMap"].isOn() || isMapPassed(passed, map["PreMap"].text()));
}

bool isPointOpen(const Value& passed, int64_t level, std::string_view pointId) {
  const Value& map = findMapOf(pointId);
  for (const Value& id : map["Points"].items()) {
    if (id.text() == pointId) return isMapOpen(passed, level, map);
    if (!passed.has(id.text())) break;
  }
  return false;
}

}  // namespace SecretStageRules
