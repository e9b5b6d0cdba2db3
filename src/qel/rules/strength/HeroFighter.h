#pragma once

#include "qel/rules/strength/Strength.h"

// The skill that he fights with in place of that one: an awakened hero has a better unique skill.
std::string getFightingSkill(const Strength& strength, const HeroStrength& hero, std::string_view skillId);

// An owned hero as the fighter record that a battle takes: his attributes there, his skills at their levels, and his
// `combat`. What growth doesn't touch comes from "HeroBattle".
Value makeHeroFighter(const Strength& strength, const HeroStrength& hero, const Placement& placement);
