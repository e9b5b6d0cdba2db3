/*
 * Walks the potentials of each hero and grants two separate things for each: an effect at the
 * potential's level, and, once its status is kSucc, the break skill with its share of combat.
 */
#include "database/DataReader.h"
#include "qel/rules/growth/PotentialRules.h"
#include "qel/rules/strength/Grants.h"

namespace {

// The level's effect doesn't depend on the status, so it counts before the break too.
void grantPotential(Grant grant, const Value& config, const Value& own, int position) {
  if (const int level = own["level"].asInt32(); level > 0) grant.addEffect(config["AttrEffect"].text(), level);
  if (own["status"] != PotentialState::kSucc) return;
  const std::string_view skillId = config["BreakSkill"].text();
  grant.addSkillEffects(skillId);
  // Only a skill that also has a record in "BattleSkill" is passed on as a passive skill.
  if (DataReader::getRecordById("BattleSkill", skillId)) grant.addPassiveSkill(skillId);
  grant.combatFactors().soulRateFactor += PotentialRules::getCombatFactor(position);
}

void grantPotentials(const Value&, Grants& grants) {
  for (const HeroStrength& hero : grants.getHeroes()) {
    const Value& potentials = hero.getData()["potentials"];
    if (potentials.empty()) continue;
    for (int position = 1; position <= PotentialRules::count(hero.getPrototype()); ++position) {
      const Value& config = PotentialRules::getConfig(hero.getPrototype(), position);
      grantPotential(grants.to(hero), config, potentials[config["Id"].text()], position);
    }
  }
}

}  // namespace

extern const StrengthSource kPotentialStrength{.name = "HeroPotential", .keys = {"develop"}, .grant = grantPotentials};
