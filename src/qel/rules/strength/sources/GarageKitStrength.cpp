/*
 * Rebuilds each school of garage kits from its config and the player's record, then turns its
 * layers and its two skills into effects and combat for the whole player.
 */
#include "database/DataReader.h"
#include "qel/rules/garageKit/BaseGarageKitSchool.h"
#include "qel/rules/strength/Grants.h"

namespace {

void grantGarageKits(const Value& player, Grants& grants) {
  const Value& kits = player["garageKit"];
  // Without figures nothing is granted, and no school is built.
  if (kits["figures"].empty()) return;
  for (const auto& [id, config] : DataReader::getDataTable("GarageKitSchool").entries()) {
    BaseGarageKitSchool school(config);
    // The school is made from its config alone. The player's record enters here, so this must come
    // before layers and skills are read.
    school.synchronize(kits);
    for (const GarageKitLayer& layer : school.getLayers())
      if (const std::string_view effectId = layer.getEffectId(); !effectId.empty())
        grants.toPlayer().addEffect(effectId);
    for (const GarageKitBasicSkill* skill : {&school.getBasicSkill(), &school.getSpecialSkill()}) {
      if (const auto& effect = skill->getEffect(); effect && effect->level > 0)
        grants.named(effect->sourceName).toPlayer().addSkillEffects(effect->skillId, effect->level);
      // The combat is added even when the skill has no effect.
      grants.addPlayerCombat(skill->getCombat());
    }
  }
}

}  // namespace

extern const StrengthSource kGarageKitStrength{
    .name = AttrSystemName::kGarageKit, .keys = {"garageKit"}, .grant = grantGarageKits};
