#pragma once

#include <string>

#include "foundation/Callback.h"
#include "foundation/Value.h"
#include "qel/rules/wof/WOFCell.h"

// Prices, times and conditions of the world map. Costs are lists of {`id`, `amount`}; times are in milliseconds.
namespace WOFRules {

inline constexpr int kTeamSlots = 5, kTeamSize = 4, kPositions = 6, kMostForts = 5, kLongestFortName = 12;
inline constexpr const char *kFortId = "Fort", *kTerritory = "Territory";

// Of "ConfigValue": "HealTime" is "WOF_PVE_HealTime".
const Value& getSetting(std::string_view name);

int64_t getMarchMs(WOFCell from, WOFCell to, double speed);
// Of {`count`, `time`}, with the points that have come back since.
int getStamina(const Value& stamina, int64_t nowMs);
Value getWayBackPrice(int64_t leftMs);

Value getCureCost(int64_t hp);
// What is being cured has been paid for.
Value getCureAtOnceCost(int64_t missingHp, int64_t curingHp);

// What all levels of the techs give of an `EffectType`; `techs` are id to {`level`}.
double getTechBonus(const Value& techs, std::string_view effectType);
// Nothing beyond the highest.
const Value& getTechLevel(std::string_view techId, int level);

// What the conditions of techs and ranges ask about.
struct Standing {
  Callback<bool(const std::string& bossId)> hasBeaten;
  Callback<bool(WOFCell)> owns;
  Callback<int(const std::string& techId)> getTechLevel;
};
// The first that doesn't hold, for "CONQUER" with the first missing cell as `pos`; nothing when all do.
Value findUnmet(const Value& conditions, const Standing& standing);

}  // namespace WOFRules
