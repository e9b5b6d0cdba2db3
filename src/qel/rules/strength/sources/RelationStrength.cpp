/*
 * Goes through the relations in each hero's config and grants the skill that belongs to the level
 * reached. A weapon's relation also sets a factor of the hero's combat.
 */
#include "database/DataReader.h"
#include "qel/rules/heroes/RelationRules.h"
#include "qel/rules/heroes/SkillRules.h"
#include "qel/rules/strength/Grants.h"

namespace {

// The relation's level has already decided which skill this is. Each effect's level is its place in the skill's list.
void grantRelationSkill(Grant& grant, const Value& skill) {
  // Of two entries in "AttrEffect", the first is granted at level 1 and the second at level 2. The
  // count starts anew for "SpecialEffect".
  int place = 0;
  for (const Value& id : skill["AttrEffect"].items()) grant.addEffect(id.text(), ++place);
  place = 0;
  for (const Value& id : skill["SpecialEffect"].items()) grant.addSpecialEffect(id.text(), ++place);
}

void grantRelations(const Value&, Grants& grants) {
  for (const HeroStrength& hero : grants.getHeroes()) {
    Grant grant = grants.to(hero);
    const Value& relations = hero.getData()["relations"];
    for (const Value& id : hero.getPrototype().getConfig()["RelationList"].items()) {
      const Value& own = relations[id.text()];
      const int level = own["level"].asInt32();
      if (level <= 0) continue;
      const Value& relation = DataReader::getRecordById("HeroRelation", id);
      // The level counts for combat even while the relation is locked; the lock below only holds
      // back the skill.
      if (RelationRules::isOfWeapon(relation)) grant.combatFactors().relationFactor = level;
      // Levels count from 1 and the list from 0, so level 3 takes entry 2.
      if (own["lock"] != RelationLockState::kLock)
        grantRelationSkill(grant, SkillRules::getConfig(relation["Skill"][level - 1].text()));
    }
  }
}

}  // namespace

extern const StrengthSource kRelationStrength{
    .name = AttrSystemName::kHeroRelation, .keys = {"develop"}, .grant = grantRelations};
