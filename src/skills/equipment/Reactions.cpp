/*
 * Links each piece of equipment to the event it reacts to. Most steps roll with `affects` first
 * and do nothing when the roll fails. What a factor means depends on the step that reads it: a
 * chance, a share of health or an amount of rage.
 */
#include "skills/equipment/EquipmentKit.h"

// Equipment that acts after its wearer's unique skill, at a round's end, or when a fighter dies or is revived.
namespace {

void mayDrainRage(ActionEnv& env) {
  // An event can come without a target, and then nothing is rolled.
  BattleFighter* target = env.event().target;
  if (target && affects(env, *target, firstFactor(env)))
    env.applyRPDown(*target, env.evalRPDamage(env.loadUnit(env.actor()), 200));
}

void mayPoison(ActionEnv& env) {
  BattleFighter* target = env.event().target;
  if (target && affects(env, *target, firstFactor(env))) applyBuffPoison(env, *target);
}

void healTheWeakest(ActionEnv& env) {
  // Compares ratios, not points: a fighter with 300 of 1000 is chosen before one with 200 of 400.
  const auto hpRatioOf = [](const BattleFighter& unit) { return unit.getHealth().getHpRatio(); };
  for (BattleFighter* patient : env.lowest(1, env.friendUnits(), hpRatioOf)) {
    // The share is of the patient's own maximum: 0.01 of 20000 is 200.
    const double share = firstFactor(env) * patient->getHealth().getMaxHp();
    env.applyHPRecovery(*patient, env.evalRecovery(env.loadUnit(env.actor()), env.loadUnit(*patient), 0, share));
  }
}

void rouseTheHealthy(ActionEnv& env) {
  // Exactly half of the health isn't enough.
  for (BattleFighter& unit : livingFriends(env) & env.marked("SOCIAL"))
    if (unit.getHealth().getHpRatio() > 0.5)
      env.applyRP(unit, env.evalRPRecovery(env.loadUnit(unit), firstFactor(env)));
}

void mayFillRage(ActionEnv& env) {
  if (affects(env, env.actor(), secondFactor(env))) env.applyRP(env.actor(), 1000);
}

void mayHealAll(ActionEnv& env) {
  // One roll on the wearer decides for the whole side. Each living friend then gets a fifth of
  // their own maximum.
  if (!affects(env, env.actor(), secondFactor(env))) return;
  for (BattleFighter& unit : livingFriends(env)) env.applyHPHeal(env.actor(), unit, 0.2 * unit.getHealth().getMaxHp());
}

}  // namespace

void addSkillsOfReactions(SkillLibrary& library) {
  auto afterUnique = [&](const char* script, double factor, SkillStep step) {
    answerOwnSkill(addEquipmentSkill(library, script, factor), "passive1", SkillTrigger::kAfterUniqueSkill, step);
  };
  afterUnique("SK_Equip_SSR_22", 0.25, mayPoison);
  afterUnique("SK_Equip_SSR_24", 0.075, mayPoison);
  afterUnique("SK_Equip_UR_12", 0.4, mayDrainRage);
  afterUnique("SK_Equip_UR_35", 0.01, healTheWeakest);

  answer(addEquipmentSkill(library, "SK_Equip_UR_44", 80), "passive1", SkillTrigger::kRoundEnded, rouseTheHealthy);
  answer(library.skill("SK_Equip_UR_47").setting("CommonFactor2", 0), "passive1", SkillTrigger::kUnitsRevived,
         mayFillRage);
  answer(library.skill("SK_Equip_UR_48").setting("CommonFactor2", 0), "passive1", SkillTrigger::kUnitsDied, mayHealAll);
}
