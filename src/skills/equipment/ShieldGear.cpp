/*
 * Turns a share of an attribute into a shield when the wearer enters, and lets two pieces raise
 * another attribute before a skill while a shield is left. `shieldBy` reads CommonFactor1 and
 * `raiseWhileShielded` reads CommonFactor2, so a skill that uses both steps needs both settings. A
 * third piece rolls once on entering for immunity.
 */
#include "skills/equipment/EquipmentKit.h"

// Equipment that protects its wearer from the moment of entering the field.
namespace {

void shieldBy(ActionEnv& env, Attribute attribute, Name group) {
  BattleFighter& wearer = env.actor();
  // Worked out once, on entering: 0.5 with an attack of 2000 gives 1000.
  const double value = firstFactor(env) * wearer.getAttributes()[attribute];
  env.applyBuff(wearer, equipmentBuff(group, evalShieldValue(wearer, value), "Shield"));
}

// Raises an attribute for the skill that is about to run, if the wearer has a shield of any kind. Other skills that end
// meanwhile don't count.
void raiseWhileShielded(ActionEnv& env, Attribute attribute, Name group) {
  // Counts the action of the fighter whose skill raised the event, who needn't be the wearer: the
  // reflecting piece also answers the skills of others, and its buff has to end with those.
  const BuffTimes thisSkill = actions(1, BuffTimingFilter::actor(*env.event().actor));
  if (env.actor().getHealth().getShield() > 0)
    env.applyBuff(env.actor(), equipmentBuff(group, raises(attribute, secondFactor(env)), {}, thisSkill));
}

void addAttackShield(SkillLibrary& library) {
  constexpr SkillStep kStrikeHarder = [](ActionEnv& env) { raiseWhileShielded(env, kAttrAtkrate, "EQUIPUR19ATK"); };
  SkillPrototype& skill = addEquipmentSkill(library, "SK_Equip_UR_19", 0.5).setting("CommonFactor2", 0.0375);
  answer(skill, "passive1", SkillTrigger::kSelfEnter,
         [](ActionEnv& env) { shieldBy(env, kAttrAtk, "EQUIPUR19SHIELD"); });
  answerOwnSkill(skill, "passive2", SkillTrigger::kBeforeCardSkill, kStrikeHarder);
  answerOwnSkill(skill, "passive3", SkillTrigger::kBeforeUniqueSkill, kStrikeHarder);
  answerOwnSkill(skill, "passive4", SkillTrigger::kBeforeDebutSkill, kStrikeHarder);
}

void addDefenceShield(SkillLibrary& library) {
  constexpr SkillStep kReflect = [](ActionEnv& env) { raiseWhileShielded(env, kAttrReflection, "EQUIPUR27"); };
  SkillPrototype& skill = addEquipmentSkill(library, "SK_Equip_UR_27", 1.5).setting("CommonFactor2", 0.075);
  answer(skill, "passive1", SkillTrigger::kSelfEnter,
         [](ActionEnv& env) { shieldBy(env, kAttrDef, "EQUIPUR27SHIELD"); });
  // Uses `answer` and not `answerOwnSkill`, because reflection matters when somebody else strikes.
  answer(skill, "passive2", SkillTrigger::kBeforeCardSkill, kReflect);
  answer(skill, "passive3", SkillTrigger::kBeforeUniqueSkill, kReflect);
  answer(skill, "passive4", SkillTrigger::kBeforeDebutSkill, kReflect);
  answer(skill, "passive5", SkillTrigger::kBeforeRegularSkill, kReflect);
}

void mayBeUntouchable(ActionEnv& env) {
  if (!affects(env, env.actor(), secondFactor(env))) return;
  // The three immunities share one buff, so they end together after one round.
  BuffConfig buff = equipmentBuff("EQUIPUR45", immuneEffect("DOT"), "NeverDie", endRounds(1));
  buff.effects.push_back(immuneEffect("CONTROL"));
  buff.effects.push_back(damageImmunity());
  env.applyBuff(env.actor(), buff);
}

}  // namespace

void addSkillsOfShieldGear(SkillLibrary& library) {
  addAttackShield(library);
  addDefenceShield(library);
  answer(library.skill("SK_Equip_UR_45").setting("CommonFactor2", 0), "passive1", SkillTrigger::kSelfEnter,
         mayBeUntouchable);
}
