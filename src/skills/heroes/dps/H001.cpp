/*
 * Builds each skill as a timeline: `at` places a step at a time within the action, first the
 * approach and its animation, then the blows and the flames. Burning ties the skills together.
 * `burnColumn` sets the column alight, counts the burns and turns them into attack; the same count
 * sets the chance in `drainRage`, and `strikeBurning` hits burning enemies harder. So a step that
 * uses `burnColumn` calls it first and loads the hero's values afterwards, to have the raised
 * attack in them.
 */
#include "skills/SkillKit.h"

// A kit of fire. It burns a column of enemies. With the mark of the passive skill, burning enemies are hit harder.
namespace {

constexpr int kRageDrain = 300;

void strikeBurning(ActionEnv& env, const UnitValues& hero, BattleFighter& unit, std::initializer_list<Hit> hits,
                   double factor = 1) {
  // Needs both the mark on the hero and a burn on the enemy. The bonus multiplies whatever share
  // the caller passed: a factor of 0.65 with a bonus of 0.2 becomes 0.78. The size of the bonus
  // comes from `hero`, so it is as old as those values, while the two buffs are looked up now.
  if (env.hasBuff(env.actor(), "H001P") && env.hasBuff(unit, "BURNING")) factor *= 1 + hero[kAttrBurningatkhurt];
  strike(env, hero, unit, hits, factor);
}

// Burns the column. Then the hero's attack rises with the number of burning buffs there, for as long as `atkUp` says.
// Returns that number.
int burnColumn(ActionEnv& env, double atkPerBurning, BuffConfig atkUp) {
  for (BattleFighter& unit : targetColumn(env)) applyBuffBurning(env, unit);
  // Counts in a second loop, after every unit was set alight, so the number holds the new burns as
  // well as older ones.
  int burning = 0;
  for (BattleFighter& unit : targetColumn(env)) burning += env.countBuffs(unit, "BURNING");
  const double strength = 1 + env.actor().getAttributes()[kAttrEffectstrg];
  // Display, tags and effects are set here for all callers, who only choose how long the buff
  // lasts.
  atkUp.display = "AtkUp";
  atkUp.tags = {"BUFF", "ATKUP"};
  // With 0.1 for each burn, three burns and an effect strength of 0.2, the attack rate rises by
  // 0.1 * 3 * 1.2 = 0.36.
  atkUp.effects = {raises(kAttrAtkrate, atkPerBurning * burning * strength)};
  env.applyBuff(env.actor(), atkUp);
  return burning;
}

// By chance, takes rage from the unit. The chance grows with `burning`, the number of burning buffs in its column.
void drainRage(ActionEnv& env, BattleFighter& unit, int burning) {
  // Below rarity 12 nothing is rolled. Each burn adds 0.2, so the chance handed to `affects`
  // reaches 1 at five burns.
  if (env.actor().getRarity() >= 12 && affects(env, unit, 0.2 * burning)) env.applyRPDown(unit, kRageDrain);
}

void markValdren(ActionEnv& env, BattleFighter& unit) {
  // A unit can gather up to six of these marks. They change no attribute by themselves.
  env.applyBuff(unit,
                {.duration = 3000, .group = "VALDREN", .limit = 6, .tags = {"VALDREN"}, .effects = {markEffect()}});
}

void raiseRedFire(ActionEnv& env) {
  // Read before the buff is given, so the rise is worked out from the strength without it: 0.4
  // gives 0.4 * 0.5 * 1.4 = 0.28.
  const double e = env.actor().getAttributes()[kAttrEffectstrg];
  // Removes the debuffs that are already there; the immunity below is for those that come later.
  env.dispelBuff(env.actor(), "DEBUFF");
  env.applyBuff(env.actor(), {.display = "RedFire",
                              .duration = 24000,
                              .tags = {"BUFF", "ATKUP", "REDFIRE"},
                              .effects = {raises(kAttrEffectstrg, e * 0.5 * (1 + e)), immuneEffect("DEBUFF")}});
}

}  // namespace

void addSkillsOfH001(SkillLibrary& library) {
  const int runtime = library.runtime;
  const int begin = library.cutintime, blows = begin + runtime;  // in ms: when the cut-in ends, when the blows begin

  auto& passive = library.skill("SK_H001_Passive").setting("PassiveFactor", 0.2).action("passive1");
  passive.triggeredBy(SkillTrigger::kSelfEnter);
  passive.at(0, [](ActionEnv& env) {
    // The tag that `strikeBurning` looks for and the bonus it multiplies by are in the same buff,
    // so neither is there without the other.
    env.applyBuff(env.actor(), {.times = endRounds(99),
                                .group = "BURNINGHURT",
                                .limit = 1,
                                .tags = {"H001P"},
                                .effects = {raises(kAttrBurningatkhurt, env.setting("PassiveFactor"))}});
  });

  auto& a1 = library.skill("SK_H001_A1").action("main", 1767 + runtime);
  a1.at(0, [](ActionEnv& env) { attackTarget(env, "skill1", -0.85); });
  // A hit is a delay, counted from this step, and a share of the damage: 30 % at once and 70 %
  // after 1000 ms. The shares of a strike add up to 1, which is worth keeping when hits are added
  // or moved.
  a1.at(300 + runtime, [](ActionEnv& env) {
    strikeBurning(env, env.loadUnit(env.actor()), env.target(), {{0, 0.3}, {1000, 0.7}});
  });
  a1.at(833 + runtime, [](ActionEnv& env) { env.redFire(env.target(), 1000); });

  auto& a2 = library.skill("SK_H001_A2").action("main", 2000 + runtime);
  a2.at(0, [](ActionEnv& env) { attackTarget(env, "skill2", -0.75); });
  a2.at(233 + runtime, [](ActionEnv& env) {
    const UnitValues hero = env.loadUnit(env.actor());
    env.applyRP(env.actor(), 100);
    // The burn is for later skills: this one uses `strike`, which leaves out the bonus against
    // burning enemies.
    if (env.actor().getRarity() >= 13 && affects(env, env.target(), 0.4)) applyBuffBurning(env, env.target());
    strike(env, hero, env.target(), {{0, 0.3}, {300, 0.3}, {833, 0.4}});
    markValdren(env, env.target());
  });
  a2.at(1000 + runtime, [](ActionEnv& env) { env.yellowFire(env.target(), 1000); });

  auto& a3 = library.skill("SK_H001_A3").action("main", 1700 + runtime);
  a3.at(0, [](ActionEnv& env) { attackColumn(env, "skill3", -0.7); });
  a3.at(300 + runtime, [](ActionEnv& env) {
    const UnitValues hero = env.loadUnit(env.actor());
    // Only the main target is set alight. The others in the column are hit harder only if they
    // were burning before.
    applyBuffBurning(env, env.target());
    // Kept for the whole loop, so that every unit's share is worked out from the same column.
    const Units column = targetColumn(env);
    for (BattleFighter& unit : column)
      strikeBurning(env, hero, unit, {{0, 0.3}, {1000, 0.7}}, shareInColumn(column, unit));
  });
  a3.at(1300 + runtime, [](ActionEnv& env) { redFire(env, targetColumn(env), 400); });

  auto& a4 = library.skill("SK_H001_A4").action("main", 3567 + blows).cutIn("1#SK_H001_A4");
  a4.at(begin, [](ActionEnv& env) {
    env.assignRoles(env.target(), "target1");
    attackColumn(env, "skill4", -0.7);
  });
  a4.at(300 + blows, [](ActionEnv& env) {
    // Must come before `loadUnit`, or the blows would miss the attack gained from the burns.
    burnColumn(env, 0.1, {.times = endRounds(2)});
    const UnitValues hero = env.loadUnit(env.actor());
    strikeBurning(env, hero, env.target(), {{0, 0.5}, {500, 0.1}, {667, 0.1}, {900, 0.2}, {1433, 0.1}});
  });
  a4.at(1133 + blows, [](ActionEnv& env) { redFire(env, targetColumn(env), 2000); });
  a4.at(1900 + blows, [](ActionEnv& env) {
    const UnitValues hero = env.loadUnit(env.actor());
    // The main target was struck by the step before, so it is taken out of the column here. The
    // rest get 65 % of the damage, with values loaded anew.
    for (BattleFighter& unit : targetColumn(env) - env.oneself(env.target()))
      strikeBurning(env, hero, unit, {{0, 0.2}, {333, 0.3}, {1100, 0.5}}, 0.65);
  });

  // Carries the number of burns from the first blows to the second wave. The steps are separate
  // functions that capture nothing, so they can share it only through the action's locals.
  struct Awakened {
    int burning;
  };
  // Both names get the same steps, and differ only in the name they are found by.
  for (const char* name : {"SK_H001_A4_Awaken", "SK_H001_A4_AwakenDebut"}) {
    auto& awakened = library.skill(name).action("main", 3600 + blows).cutIn("1#SK_H001_A4");
    awakened.at(begin, [](ActionEnv& env) {
      env.assignRoles(env.target(), "target1");
      attackColumn(env, "skill5", -0.7);
    });
    awakened.at(966 + blows, [](ActionEnv& env) {
      // Stored for the step at 2233. Each burn gives half of what it gives in SK_H001_A4, and the
      // buff lasts for a set duration instead of two rounds.
      const int burning = env.locals<Awakened>().burning = burnColumn(env, 0.05, {.duration = 32000});
      const UnitValues hero = env.loadUnit(env.actor());
      drainRage(env, env.target(), burning);
      strikeBurning(env, hero, env.target(), {{0, 0.4}, {233, 0.1}, {800, 0.1}, {1267, 0.1}, {1833, 0.3}});
    });
    awakened.at(1133 + blows, [](ActionEnv& env) { yellowFire(env, targetColumn(env), 2000); });
    awakened.at(2233 + blows, [](ActionEnv& env) {
      const UnitValues hero = env.loadUnit(env.actor());
      for (BattleFighter& unit : targetColumn(env) - env.oneself(env.target())) {
        // Uses the count from the first blows, even if burns have come or gone since. Each unit
        // has its own roll, but with the burns of the whole column: three units with one burn each
        // make 0.6 for everyone.
        drainRage(env, unit, env.locals<Awakened>().burning);
        strikeBurning(env, hero, unit, {{0, 0.4}, {567, 0.6}});
      }
    });
    // Comes after the second wave has loaded its values, so the higher effect strength doesn't
    // change the blows of this skill.
    awakened.at(2300 + blows, raiseRedFire);
  }

  auto& debut = library.skill("SK_H001_A4_Debut").action("main", 2833 + blows).cutIn("1#SK_H001_A4");
  debut.at(begin, [](ActionEnv& env) { attackColumn(env, "skill4", -0.7); });
  debut.at(966 + blows, [](ActionEnv& env) {
    // Everything that needs the count happens in this step, so a local variable is enough. The
    // whole column is struck at once and in full, without a weaker second wave.
    const int burning = burnColumn(env, 0.05, {.duration = 32000});
    const UnitValues hero = env.loadUnit(env.actor());
    for (BattleFighter& unit : targetColumn(env)) {
      drainRage(env, unit, burning);
      strikeBurning(env, hero, unit, {{0, 0.6}, {233, 0.1}, {933, 0.1}, {1333, 0.2}});
    }
  });
  debut.at(1133 + blows, [](ActionEnv& env) { yellowFire(env, targetColumn(env), 2000); });

  auto& a5 = library.skill("SK_H001_A5").action("main", 5260);
  a5.at(1000, [](ActionEnv& env) {
    attackTarget(env, "skill5", -2.4);
    strike(env, env.target(), {{0, 1}});
  });

  // ---- the plainer forms, for regular attacks and for enemies in the campaign

  auto& zero1 = library.skill("SK_H001_A1_ZERO").action("main", 1667 + runtime);
  zero1.at(0, [](ActionEnv& env) { attackTarget(env, "skill1", -0.85); });
  // Like the other plain forms, this calls `strike` directly, so the mark of the passive adds
  // nothing.
  zero1.at(300 + runtime, [](ActionEnv& env) { strike(env, env.target(), {{0, 0.3}, {400, 0.3}, {700, 0.4}}); });
  zero1.at(1000 + runtime, [](ActionEnv& env) { env.yellowFire(env.target(), 1000); });

  auto& zero2 = library.skill("SK_H001_A2_ZERO").action("main", 2000 + runtime);
  zero2.at(0, [](ActionEnv& env) { attackTarget(env, "skill2", -0.75); });
  zero2.at(233 + runtime, [](ActionEnv& env) { strike(env, env.target(), {{0, 0.3}, {300, 0.3}, {833, 0.4}}); });
  zero2.at(1000 + runtime, [](ActionEnv& env) { env.yellowFire(env.target(), 1000); });

  auto& zero3 = library.skill("SK_H001_A3_ZERO").action("main", 2500 + runtime);
  zero3.at(0, [](ActionEnv& env) {
    const Units column = targetColumn(env);
    // A lone enemy takes both roles. Otherwise one of the two would stay empty, depending on the
    // row the enemy stands in.
    env.assignRoles(column.size() == 1 ? column : column & env.frontRow(), "target1");
    env.assignRoles(column.size() == 1 ? column : column - env.frontRow(), "target2");
    performAt(env, env.target(), "skill3", -0.7);
  });
  zero3.at(167 + runtime, [](ActionEnv& env) {
    const UnitValues hero = env.loadUnit(env.actor());
    const Units column = targetColumn(env);
    for (BattleFighter& unit : column) {
      // Follows the roles given above: a lone enemy is struck like one in the front row, wherever
      // it stands. With more enemies, those behind are struck from 1167 on, with fewer but heavier
      // hits.
      if (column.size() == 1 || unit.getRow() == 1) {
        strike(env, hero, unit, {{0, 0.1}, {400, 0.1}, {633, 0.1}, {1167, 0.2}, {1567, 0.2}, {1867, 0.3}});
      } else {
        // Waits for the first blow on the rear rows, so the fire doesn't start before the hero
        // gets there.
        env.delayCall(1167, [&unit](ActionEnv& later) { applyBuffBurning(later, unit); });
        strike(env, hero, unit, {{1167, 0.4}, {1567, 0.4}, {1867, 0.2}});
      }
      markValdren(env, unit);
    }
  });
  zero3.at(1133 + runtime, [](ActionEnv& env) { yellowFire(env, targetColumn(env) & env.frontRow(), 1166); });
  zero3.at(1333 + runtime, [](ActionEnv& env) { yellowFire(env, targetColumn(env) - env.frontRow(), 966); });

  auto& zero4 = library.skill("SK_H001_A4_ZERO").action("main", 2833 + blows).cutIn("1#SK_H001_A4");
  zero4.at(begin, [](ActionEnv& env) { attackColumn(env, "skill4", -0.7); });
  zero4.at(966 + blows, [](ActionEnv& env) {
    const UnitValues hero = env.loadUnit(env.actor());
    for (BattleFighter& unit : targetColumn(env))
      strike(env, hero, unit, {{0, 0.6}, {233, 0.1}, {933, 0.1}, {1333, 0.2}});
  });
  zero4.at(1133 + blows, [](ActionEnv& env) { yellowFire(env, targetColumn(env), 2000); });

  // ---- extra skills

  // A variant for the enemy at a stage point of the third map.
  SkillPrototype& stageVariant = library.skill("M03P02_H001_A4");
  // An action of its own, so that it runs on entering while "main" stays the attack. The buff has
  // a display and a tag but no effects.
  stageVariant.action("color").triggeredBy(SkillTrigger::kSelfEnter).at(0, [](ActionEnv& env) {
    env.applyBuff(env.actor(), {.display = "TroubleMind", .duration = 10000000, .tags = {"UNDISPELED"}});
  });
  // The times build on `begin` and not on `blows`, so they don't move with `runtime`.
  auto& stage = stageVariant.action("main", 3093 + begin).cutIn("1#SK_H001_A4");
  stage.at(begin, [](ActionEnv& env) { attackColumn(env, "skill4", -0.7); });
  stage.at(1326 + begin, [](ActionEnv& env) {
    const int burning = burnColumn(env, 0.05, {.duration = 32000});
    const UnitValues hero = env.loadUnit(env.actor());
    for (BattleFighter& unit : targetColumn(env)) {
      if (env.actor().getRarity() >= 12 && affects(env, env.target(), 0.2 * burning)) env.applyRPDown(unit, 150);
      strike(env, hero, unit, {{0, 0.6}, {233, 0.1}, {933, 0.1}, {1333, 0.2}});
    }
  });
  stage.at(1493 + begin, [](ActionEnv& env) { yellowFire(env, targetColumn(env), 2000); });

  auto& immunity = library.skill("Po_Break_ImmuControl").action("passive1");
  immunity.triggeredBy(SkillTrigger::kSelfEnter);
  immunity.at(0, [](ActionEnv& env) {
    // Frees the fighter from control that is already there, before the immunity is given.
    env.dispelBuff(env.actor(), "CONTROL");
    env.applyBuff(env.actor(), {.times = endRounds(99), .effects = {immuneEffect("CONTROL")}});
  });
}
