#pragma once

#include "skills/SkillFamily.h"

// The skills of equipment are passive. Buffs made by `equipmentBuff` have neither the tag "BUFF" nor "DEBUFF", so
// dispels leave them, and a fighter can have only one buff of each group.

inline BuffConfig equipmentBuff(Name group, const BuffEffect& effect, Name display = {}, const BuffTimes& times = {}) {
  return {.display = display, .times = times, .group = group, .limit = 1, .tags = {group}, .effects = {effect}};
}

inline SkillPrototype& addEquipmentSkill(SkillLibrary& library, const char* script, double factor) {
  return library.skill(script).setting("CommonFactor1", factor);
}
inline double firstFactor(const ActionEnv& env) { return env.setting("CommonFactor1"); }
inline double secondFactor(const ActionEnv& env) { return env.setting("CommonFactor2"); }
