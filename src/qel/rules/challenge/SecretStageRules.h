#pragma once

#include "foundation/Value.h"

// The secret stage's maps and points open in order. `passed` has the ids of the passed points as its keys.
namespace SecretStageRules {

// Returns the record of "StageStarMap" that has the point, or `Value()` if there is none.
const Value& findMapOf(std::string_view pointId);
// True if all points of the map are passed. False if there is no such map.
bool isMapPassed(const Value& passed, std::string_view mapId);
bool isMapOpen(const Value& passed, int64_t level, const Value& map);
bool isPointOpen(const Value& passed, int64_t level, std::string_view pointId);

}  // namespace SecretStageRules
