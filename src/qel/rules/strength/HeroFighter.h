#pragma once

#include "qel/rules/strength/Strength.h"

// Returns the skill that the hero fights with in place of this one, or this one if there is no other. An awakened hero,
// for example, has a better unique skill.
std::string getFightingSkill(const Strength& strength, const HeroStrength& hero, std::string_view skillId);

// Returns a player's hero as the fighter record that a battle takes: with the attributes at that placement, the skills
// at their levels, and `combat`. What growth doesn't change comes from "HeroBattle".
Value makeHeroFighter(const Strength& strength, const HeroStrength& hero, const Placement& placement);
