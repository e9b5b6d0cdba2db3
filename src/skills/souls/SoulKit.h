#pragma once

#include "skills/SkillFamily.h"

// The skills of souls are passive. Most of their buffs have no group, so they add up, unless the script looks for a tag
// of its own first.

inline SkillPrototype& addSoulSkill(SkillLibrary& library, const char* script, double factor) {
  return library.skill(script).setting("CommonFactor", factor);
}

// Returns a setting, raised by the owner's effect strength.
inline double soulValue(const ActionEnv& env, Name setting = "CommonFactor") {
  return env.setting(setting) * strengthOf(env);
}

// Adds three effects to the buff. They raise `bySkill` for the cards that cost 1, 2 and 3.
inline void raiseForCards(BuffConfig& buff, Attribute bySkill, double value) {
  for (SkillKind kind : {kCard1Skill, kCard2Skill, kCard3Skill})
    buff.effects.push_back(raises(attributeFor(bySkill, kind), value));
}

// Gives the owner the buff while the condition holds, and only once. No other buff may have the first of its tags.
inline void holdWhile(ActionEnv& env, bool holds, const BuffConfig& buff) {
  const Name tag = *buff.tags.begin();
  if (!holds)
    env.dispelBuff(env.actor(), tag);
  else if (!env.hasBuff(env.actor(), tag))
    env.applyBuff(env.actor(), buff);
}
