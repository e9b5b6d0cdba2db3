#pragma once

#include <string>

#include "foundation/Callback.h"
#include "foundation/Value.h"
#include "qel/rules/wof/WOFCell.h"

// Prices, times and conditions of the world map. Costs are lists of {`id`, `amount`}; times are in milliseconds.
namespace WOFRules {

inline constexpr int kTeamSlots = 5, kTeamSize = 4, kPositions = 6, kMostForts = 5, kLongestFortName = 12;
inline constexpr const char *kFortId = "Fort", *kTerritory = "Territory";

// Returns a constant of the world map from "ConfigValue": "HealTime" stands for "WOF_PVE_HealTime".
const Value& getSetting(std::string_view name);

int64_t getMarchMs(WOFCell from, WOFCell to, double speed);
// Returns the present stamina. `stamina` is {`count`, `time`}; the points that have come back since `time` are added.
int getStamina(const Value& stamina, int64_t nowMs);
Value getWayBackPrice(int64_t leftMs);

Value getCureCost(int64_t hp);
// Returns the price for ending a cure at once. The health that is being cured has been paid for already.
Value getCureAtOnceCost(int64_t missingHp, int64_t curingHp);

// Returns what all techs together give for an `EffectType`. `techs` maps ids to {`level`}.
double getTechBonus(const Value& techs, std::string_view effectType);
// Returns the record of a tech's level, or `Value()` beyond the highest one.
const Value& getTechLevel(std::string_view techId, int level);

// Answers what the conditions of techs and ranges ask about the player.
struct Standing {
  Callback<bool(const std::string& bossId)> hasBeaten;
  Callback<bool(WOFCell)> owns;
  Callback<int(const std::string& techId)> getTechLevel;
};
// Returns the first condition that isn't met, or `Value()` if all are. In a condition "CONQUER" `pos` is the first cell
// that the player lacks.
Value findUnmet(const Value& conditions, const Standing& standing);

}  // namespace WOFRules
