#include "skills/SkillFamily.h"

// Rules of the battle ground. They belong to no fighter and treat both sides alike.
void addSkillsOfEnvironments(SkillLibrary& library) {
  // When a side has ended its combo, the other side gets energy for the next one.
  auto& realTime = library.skill("Env_RealTime1").action("environment").triggeredBy(SkillTrigger::kComboEnded);
  realTime.at(0, [](ActionEnv& env) {
    const Units units = env.unitsOfSide(opposeBattleSide(env.event().side));
    if (const BattleFighter* first = units.first()) env.increaseEnergy(first->getOwner(), 3000 + 1000 * units.size());
  });

  auto& shield = library.skill("Env_StartShield").action("environment_3").triggeredBy(SkillTrigger::kUnitsEnter);
  shield.at(0, [](ActionEnv& env) {
    for (BattleFighter& unit : env.allUnits())
      env.applyBuff(unit, {.display = "Shield", .times = endRounds(99), .effects = {shieldEffect(50)}});
  });

  auto& healing = library.skill("Env_CureRateUP").action("environment_4").triggeredBy(SkillTrigger::kUnitsEnter);
  healing.at(0, [](ActionEnv& env) {
    for (BattleFighter& unit : env.allUnits())
      env.applyBuff(unit,
                    {.display = "BeCuredRateUp", .times = endRounds(99), .effects = {raises(kAttrBecuredrate, 0.5)}});
  });

  answer(library.skill("Env_OneOnOne"), "environment_2", SkillTrigger::kUnitsEnter,
         [](ActionEnv& env) { applyToAll(env, env.allUnits(), {.tags = {"ONEONONE"}, .effects = {markEffect()}}); });

  library.skill("Env_PVPAtkDefUP");
}
