/*
 * Registers the attacks of the monsters, a change of shape and the skills of those that run away.
 * Some attacks use the common `strike`, others `strikePlainly`, which passes fixed factors to the
 * damage formula. A fleeing monster has up to two actions: one that makes it leave, and one that
 * rewards its killers if it falls first.
 */
#include "skills/SkillKit.h"

namespace {

// Deals the plain damage, whatever factors the skill's data gives.
void strikePlainly(ActionEnv& env, std::initializer_list<Hit> hits) {
  // The formula is worked out once, and the shares in `hits` only split its result over time, so
  // they should add up to 1.
  const UnitValues monster = env.loadUnit(env.actor());
  env.applyHPMultiDamage(env.target(), env.evalDamage(monster, env.loadUnit(env.target()), {1, 1, 0}), hits);
}

// Adds the skill of a monster that runs away. If it is killed before that, `reward` runs.
void addFleeing(SkillLibrary& library, const char* name, int duration, SkillStep reward) {
  // The action named "flee" is the one that runs at death; the running away itself is a step of
  // "main". A null `reward` leaves the death action out altogether.
  SkillPrototype& skill = library.skill(name);
  if (reward) skill.action("flee").triggeredBy(SkillTrigger::kSelfWillDie).at(0, reward);
  skill.action("main", duration).at(100, [](ActionEnv& env) { env.flee(600); });
}

// Energy belongs to the owner of a fighter, so a random enemy is drawn only to find that owner. If
// there is no enemy, nothing is given and no effect is played.
void leaveEnergy(ActionEnv& env, double energy) {
  const BattleFighter* finder = env.randomN(1, env.enemyUnits()).first();
  if (!finder) return;
  env.delayIncreaseEnergy(500, finder->getOwner(), energy);
  env.playVFX(env.actor(), "CollectEnergy", finder->getOwner());
}

}  // namespace

void addSkillsOfMonsters(SkillLibrary& library) {
  const int runtime = library.runtime;

  auto& m001 = library.skill("SK_M001_A1").action("main", 1500 + runtime);
  m001.at(0, [](ActionEnv& env) { attackTarget(env, "skill1", -0.6); });
  m001.at(300 + runtime, [](ActionEnv& env) { strike(env, env.target(), {{0, 0.45}, {433, 0.55}}); });

  auto& m002 = library.skill("SK_M002_A1").action("main", 967 + runtime);
  m002.at(0, [](ActionEnv& env) { attackTarget(env, "skill1:M002_skill1", -1); });
  m002.at(333 + runtime, [](ActionEnv& env) {
    strikePlainly(env, {{0, 0.1}, {100, 0.1}, {167, 0.1}, {233, 0.1}, {300, 0.1}, {367, 0.1}, {433, 0.1}, {500, 0.3}});
  });

  for (const char* name : {"SK_M008_A1", "SK_M008_A1_Shield"}) {
    auto& m008 = library.skill(name).action("main", 1200 + runtime);
    m008.at(0, [](ActionEnv& env) { attackTarget(env, "skill1", -0.6); });
    m008.at(233 + runtime, [](ActionEnv& env) { strikePlainly(env, {{0, 0.5}, {467, 0.5}}); });
  }
  // Here the move waits until 1300 ms after `runtime` and the whole damage falls at the same
  // moment, while the other attacks start their move at 0.
  library.skill("SK_M008_A2").action("main", 3800 + runtime).at(1300 + runtime, [](ActionEnv& env) {
    performAt(env, env.target(), "skill1", -0.6);
    strikePlainly(env, {{0, 1}});
  });
  addFleeing(library, "SK_M008_A1_FLEE", 1200, nullptr);

  auto& m013 = library.skill("SK_M013_A1").action("main", 2200 + runtime);
  m013.at(0, [](ActionEnv& env) { attackTarget(env, "skill1", -1.48); });
  m013.at(967 + runtime, [](ActionEnv& env) {
    strike(env, env.target(), {{0, 0.2}, {300, 0.2}, {500, 0.2}, {967, 0.4}});
  });

  addTransfiguration(library.skill("SK_M014_Passive"),
                     [](ActionEnv& env) { transfigureBelow(env, 0.4, "HURT1", "Model_M014_Hurt"); });

  addFleeing(library, "SK_M015_A1", 1400, [](ActionEnv& env) { leaveEnergy(env, 3000); });
  addFleeing(library, "SK_M016_A1", 1400, [](ActionEnv& env) { leaveEnergy(env, 6000); });
}
