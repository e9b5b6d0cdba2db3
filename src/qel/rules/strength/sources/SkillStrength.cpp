/*
 * Gives each hero the effects of the skills in unlocked slots, and raises the hero's combat factor
 * in proportion to their levels.
 */
#include "qel/rules/heroes/SkillRules.h"
#include "qel/rules/strength/Grants.h"

namespace {

void grantSkills(const Value&, Grants& grants) {
  for (const HeroStrength& hero : grants.getHeroes()) {
    Grant grant = grants.to(hero);
    const Value& skills = hero.getData()["skills"];
    for (const HeroPrototype::Slot& slot : hero.getPrototype().getSlots()) {
      const Value& skill = skills[slot.slotId];
      if (skill["lock"] != SkillLockState::kUnLock) continue;
      const int level = skill["level"].asInt32();
      // The player's record may name a skill of its own, which then replaces the one that the
      // prototype puts in the slot.
      grant.addSkillEffects(skill.has("skillId") ? skill["skillId"].text() : slot.skillId, level);
      grant.combatFactors().skillFactor += level * HeroCombatFormula::getSkillValue();
    }
  }
}

}  // namespace

extern const StrengthSource kSkillStrength{
    .name = AttrSystemName::kHeroSkill, .keys = {"develop"}, .grant = grantSkills};
