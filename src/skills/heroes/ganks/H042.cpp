/*
 * Registers a hero's fan attacks, which are built around daze: fanColumn and dazzleAll roll for it
 * through affects, and dazzleAll doubles its damage against units that carry DAZE. The main cards
 * start their blows after runtime, and the unique skill waits for its cut-in too. The awakened and
 * debut forms replace dazzleAll with a long whirl through the target's row. On entering, the hero
 * also raises the effect rate of the team.
 */
#include "skills/SkillKit.h"

// Dazes enemies with a fan, and hits dazed ones twice as hard.
namespace {

// If all six enemies are on the field, the daze almost never fails.
void fanColumn(ActionEnv& env) {
  const UnitValues hero = env.loadUnit(env.actor());
  // Counted when the blows begin: with six enemies the chance is 10, with five it is already 0.1.
  const double dazeChance = env.enemyUnits().size() > 5 ? 10 : 0.1;
  // Gathered once, so shareInColumn reckons each share from the same set of units.
  const Units column = targetColumn(env);
  for (BattleFighter& unit : column) {
    strike(env, hero, unit, {{0, 0.3}, {1000, 0.7}}, shareInColumn(column, unit));
    if (affects(env, unit, dazeChance)) applyBuffDaze(env, unit);
  }
}

void dazzleAll(ActionEnv& env) {
  const double dazeChance = env.hasBuff(env.actor(), "EQUIPURH042") ? 0.2 : 0.15;
  for (BattleFighter& unit : env.enemyUnits()) {
    const Damage damage = env.evalDamage(env.loadUnit(env.actor()), env.loadUnit(unit));
    // The order counts. The damage is evaluated before the roll, and the roll comes before the
    // look at DAZE, so a unit dazed this very moment already takes double. A damage of 1000
    // becomes 2000, and its first part of 0.05 is 100 instead of 50.
    if (affects(env, unit, dazeChance)) applyBuffDaze(env, unit);
    env.applyHPMultiDamage(unit, damage * (env.hasBuff(unit, "DAZE") ? 2 : 1),
                           {{0, 0.05},
                            {100, 0.1},
                            {300, 0.05},
                            {433, 0.05},
                            {567, 0.1},
                            {700, 0.05},
                            {867, 0.05},
                            {1000, 0.15},
                            {1100, 0.05},
                            {1433, 0.15},
                            {1633, 0.05},
                            {1700, 0.15}});
  }
}

void stepBeforeRow(ActionEnv& env) {
  env.assignRoles(targetRow(env), "target");
  // The place depends on the hero's side and the target's row, not on the column: row 1 gives 0.6,
  // another row 1.6.
  const double zone = env.actor().getSide() == kBattleSideA ? -1 : 1;
  env.performSkill(env.fixedPos(zone, env.target().getRow() == 1 ? 0.6 : 1.6, 2), "skill4");
}

// The buff doesn't count for these blows, since the hero's values are loaded before it.
void whirlThroughRow(ActionEnv& env) {
  const UnitValues hero = env.loadUnit(env.actor());
  env.applyBuff(
      env.actor(),
      {.duration = 1000, .tags = {"DEBUFF", "DEFDOWN"}, .effects = {raises(kAttrDefweaken, 0.2 * strengthOf(env))}});
  // Nineteen parts of 0.04 make 0.76, and the last adds 0.24 to reach the whole. As the whirl
  // starts at 667 after blows, its last part lands at 4500, within the action's 4967.
  for (BattleFighter& unit : targetRow(env))
    strike(env, hero, unit,
           {{0, 0.04},    {200, 0.04},  {367, 0.04},  {567, 0.04},  {800, 0.04},  {1000, 0.04}, {1200, 0.04},
            {1400, 0.04}, {1600, 0.04}, {1800, 0.04}, {2000, 0.04}, {2200, 0.04}, {2400, 0.04}, {2600, 0.04},
            {2800, 0.04}, {3000, 0.04}, {3200, 0.04}, {3433, 0.04}, {3633, 0.04}, {3833, 0.24}});
}

// The times of these skills don't depend on `runtime`.
void addPlainerDances(SkillLibrary& library) {
  // The earliest blow below comes 493 ms after its run starts, which is 133 ms after the run has
  // ended. A longer run would eat into that gap.
  constexpr int kRunMs = 360;

  auto& zero1 = library.skill("SK_H042_A1_ZERO").action("main", 1594);
  zero1.at(0, [](ActionEnv& env) { attackTarget(env, "skill1", -0.7, kRunMs); });
  zero1.at(500, [](ActionEnv& env) { strike(env, env.target(), {{0, 1}}); });

  auto& zero2 = library.skill("SK_H042_A2_ZERO").action("main", 2327);
  zero2.at(0, [](ActionEnv& env) { attackTarget(env, "skill2", -0.85, kRunMs); });
  zero2.at(493, [](ActionEnv& env) {
    strike(env, env.target(), {{0, 0.2}, {466, 0.2}, {866, 0.1}, {1067, 0.1}, {1267, 0.1}, {1467, 0.1}, {1667, 0.2}});
  });

  auto& zero3 = library.skill("SK_H042_A3_ZERO").action("main", 2860);
  zero3.at(0, [](ActionEnv& env) { attackTarget(env, "skill3", -1.7, kRunMs); });
  zero3.at(960, [](ActionEnv& env) {
    strike(env, env.target(), {{0, 0.2}, {333, 0.2}, {767, 0.2}, {1033, 0.2}, {1267, 0.2}});
  });

  // The steps have fixed times in spite of the cut-in, so a change of library.cutintime doesn't
  // shift them.
  auto& zero4 = library.skill("SK_H042_A4_ZERO").action("main", 4260).cutIn("2#SK_H042_A4");
  zero4.at(1000, [](ActionEnv& env) { attackTarget(env, "skill4", -1, kRunMs); });
  zero4.at(2226, [](ActionEnv& env) {
    strike(env, env.target(), {{0, 0.2}, {300, 0.2}, {600, 0.2}, {900, 0.2}, {1200, 0.2}});
  });
}

}  // namespace

void addSkillsOfH042(SkillLibrary& library) {
  const int runtime = library.runtime;
  const int begin = library.cutintime, blows = begin + runtime;  // in ms: when the cut-in ends, when the blows begin

  auto& passive = library.skill("SK_H042_Passive").setting("PassiveFactor", 0.1).action("passive1");
  passive.triggeredBy(SkillTrigger::kSelfEnter);
  passive.at(0, [](ActionEnv& env) {
    // Reaches the friends who are on the field when the hero enters. The raise is the 0.1 set
    // above, not multiplied by strengthOf.
    applyToAll(env, env.friendUnits(),
               {.display = "EffectRateUp",
                .times = endRounds(99),
                .group = "EFFECTRATEUP",
                .limit = 1,
                .tags = {"H016P"},
                .effects = {raises(kAttrEffectrate, env.setting("PassiveFactor"))}});
  });

  auto& a1 = library.skill("SK_H042_A1").action("main", 1833 + runtime);
  a1.at(0, [](ActionEnv& env) { attackTarget(env, "skill1", -1.35); });
  a1.at(300 + runtime, [](ActionEnv& env) { strike(env, env.target(), {{0, 0.4}, {1000, 0.6}}); });

  auto& a2 = library.skill("SK_H042_A2").action("main", 2400 + runtime);
  a2.at(0, [](ActionEnv& env) { attackTarget(env, "skill2", -0.7); });
  a2.at(333 + runtime, [](ActionEnv& env) {
    strike(env, env.target(), {{0, 0.15}, {467, 0.15}, {833, 0.15}, {1433, 0.15}, {1700, 0.4}});
    env.applyRP(env.actor(), 100);
  });

  auto& a3 = library.skill("SK_H042_A3").action("main", 1767 + runtime);
  a3.at(0, [](ActionEnv& env) { attackColumn(env, "skill3", -0.5); });
  a3.at(300 + runtime, fanColumn).at(1800 + runtime, gainRage<100>);

  auto& a4 = library.skill("SK_H042_A4").action("main", 2567 + blows).cutIn("1#SK_H042_A4");
  // The hero goes to one target, yet dazzleAll hits all enemies. Its last part lands at 300 + 1700
  // = 2000 ms after blows.
  a4.at(begin, [](ActionEnv& env) { attackTarget(env, "skill4", -1.4); }).at(300 + blows, dazzleAll);

  for (const char* name : {"SK_H042_A4_Awaken", "SK_H042_A4_Debut", "SK_H042_A4_AwakenDebut"}) {
    auto& whirl = library.skill(name).action("main", 4967 + blows).cutIn("2#SK_H020_A4");
    whirl.at(begin, stepBeforeRow).at(667 + blows, whirlThroughRow);
  }

  addPlainerDances(library);
}
