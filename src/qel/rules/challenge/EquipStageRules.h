#pragma once

#include <optional>

#include "foundation/Value.h"

// When the equipment stages and their points are open. `passed` maps stage ids to {point id: state}; 1 is passed.
namespace EquipStageRules {

struct Place {
  std::string stageId;
  // The point's place in the stage, from 1.
  size_t position = 0;
};
std::optional<Place> findPoint(std::string_view pointId);

// True on the weekdays of the stage's `OpenDay`. Each lasts from five in the morning to the next five.
bool isStageOpen(std::string_view stageId, int64_t now);
bool isPassPoint(const Value& passed, std::string_view stageId, std::string_view pointId);
// True if the player has passed a point of that difficulty in any stage.
bool isDifficultyPassed(const Value& passed, int64_t difficulty);
bool isPointClose(const Value& passed, int64_t level, std::string_view stageId, std::string_view pointId);

// Returns the number of the player's day since the mode opened, as `countDaysSince` counts: 0 until five in the morning
// if it opened at night. Returns 1 if `openTimeMs` is 0. `now` is in seconds.
int64_t getDayNumber(int64_t openTimeMs, int64_t now);
// Returns the factor by which the player's combat is multiplied to get the enemies' strength at a point. `bracket` is
// an entry of "StageEquip_CombatPower".
double getRatio(const Value& bracket, std::string_view pointId);

}  // namespace EquipStageRules
