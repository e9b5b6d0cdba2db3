#pragma once

#include <optional>

#include "foundation/Value.h"

// When the equipment stages and their points are open. `passed`: stage id to point id to state, 1 for passed.
namespace EquipStageRules {

struct Place {
  std::string stageId;
  // From 1.
  size_t position = 0;
};
std::optional<Place> findPoint(std::string_view pointId);

// On the weekdays of its `OpenDay`, from five to five.
bool isStageOpen(std::string_view stageId, int64_t now);
bool isPassPoint(const Value& passed, std::string_view stageId, std::string_view pointId);
// In any stage.
bool isDifficultyPassed(const Value& passed, int64_t difficulty);
bool isPointClose(const Value& passed, int64_t level, std::string_view stageId, std::string_view pointId);

// 1 from five o'clock on the date on which the mode opened for him.
int64_t getDayNumber(int64_t openTimeMs, int64_t now);
// What a bracket of "StageEquip_CombatPower" makes of the player's combat at that point.
double getRatio(const Value& bracket, std::string_view pointId);

}  // namespace EquipStageRules
