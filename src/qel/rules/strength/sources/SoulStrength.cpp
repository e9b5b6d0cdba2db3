/*
 * Grants each hero a passive skill for every soul with a level, and counts the level towards
 * combat. The souls come from the prototype, so records of others are ignored.
 */
#include "database/DataReader.h"
#include "qel/rules/growth/SoulRules.h"
#include "qel/rules/strength/Grants.h"

namespace {

void grantSouls(const Value&, Grants& grants) {
  for (const HeroStrength& hero : grants.getHeroes()) {
    const Value& souls = hero.getData()["souls"];
    if (souls.empty()) continue;
    Grant grant = grants.to(hero);
    for (const SoulRules::Soul& soul : SoulRules::listSouls(hero.getPrototype())) {
      const int level = souls[soul.id]["level"].asInt32();
      if (level <= 0) continue;
      grant.addPassiveSkill(DataReader::getDataByNameIdAndKey("HeroSoulLib", soul.id, "SoulSkill").text(), level);
      // Souls add up: levels 2 and 3 count as 5 times the skill value.
      grant.combatFactors().soulFactor += level * HeroCombatFormula::getSkillValue();
    }
  }
}

}  // namespace

extern const StrengthSource kSoulStrength{.name = "HeroSoul", .keys = {"develop"}, .grant = grantSouls};
