#pragma once

#include "foundation/Value.h"

// The secret stage's maps and points open in order. `passed` has the ids of the passed points as its keys.
namespace SecretStageRules {

// The record of "StageStarMap"; nothing for a point on no map.
const Value& findMapOf(std::string_view pointId);
// False for a map that doesn't exist.
bool isMapPassed(const Value& passed, std::string_view mapId);
bool isMapOpen(const Value& passed, int64_t level, const Value& map);
bool isPointOpen(const Value& passed, int64_t level, std::string_view pointId);

}  // namespace SecretStageRules
