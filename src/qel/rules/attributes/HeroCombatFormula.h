#pragma once

#include "qel/rules/attributes/HeroAttributeType.h"

// Computes a hero's combat, the number that says how strong the hero is. Its constants are the "BV_" rows of
// "ConfigValue".
namespace HeroCombatFormula {

// What counts for the combat besides the attributes.
struct ExtraData {
  int star = 0;
  double rarityFactor = 1;
  // The level of the hero's relation to their weapon.
  double relationFactor = 0;
  // The equipment skill's level times the piece's `BasePower`.
  double equipSkillFactor = 0;
  // The sum of "BV_PotentialBreak" over those of the hero's potentials whose break is finished.
  double soulRateFactor = 0;
  // The levels of all skills, and of all souls, times "BV_SKValue".
  double skillFactor = 0, soulFactor = 0;
};

// Returns the combat with its fraction, which is cut off wherever the combat is compared, shown or sent.
double getHeroCombat(const AttrValues& attrData, const ExtraData& extraData);
double getRarityFactor(int rarity);
// "BV_SKValue": what one level of a skill or soul adds.
double getSkillValue();

// The formula in words, for the attribute inspector. It leaves out the potentials.
extern const std::string_view heroCombatDesc;

}  // namespace HeroCombatFormula
