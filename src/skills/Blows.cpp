/*
 * Holds the shared steps of an attack: choosing units, moving the owner into place and dealing
 * damage. Selections are intersections of unit sets, so a unit that fails one condition drops out.
 * Damage goes through `strike`, which evaluates a blow once and then splits it into hits. The
 * animation helpers change only what is shown, and `performAt` and `attackRow` do nothing unless
 * the battle is recorded.
 */
#include "skills/SkillKit.h"

Units targetColumn(const ActionEnv& env) { return env.enemyUnits() & env.colOf(env.target()); }

Units targetRow(const ActionEnv& env) { return env.enemyUnits() & env.rowOf(env.target()); }

Units targetAlone(const ActionEnv& env) { return env.enemyUnits() & env.oneself(env.target()); }

// With the usual 0.65, a blow of 1000 deals 1000 in the front row and 650 behind it. A unit behind
// an empty front row takes the full 1000 if nobody shares its column.
double shareInColumn(Units column, const BattleFighter& unit, double behind) {
  return column.size() == 1 || unit.getRow() == 1 ? 1 : behind;
}

bool strike(ActionEnv& env, const UnitValues& attacker, BattleFighter& unit, std::initializer_list<Hit> hits,
            double factor) {
  // The unit's values are loaded anew for each blow, so buffs that it got from an earlier blow
  // count. The critical draw holds for all hits of the blow.
  const Damage damage = env.evalDamage(attacker, env.loadUnit(unit));
  env.applyHPMultiDamage(unit, damage * factor, hits);
  return damage.crit;
}

bool strike(ActionEnv& env, BattleFighter& unit, std::initializer_list<Hit> hits, double factor) {
  return strike(env, env.loadUnit(env.actor()), unit, hits, factor);
}

void strikeAll(ActionEnv& env, Units units, std::initializer_list<Hit> hits, double factor) {
  // Loaded before the loop, so that what happens during the first blows doesn't change the later
  // ones.
  const UnitValues attacker = env.loadUnit(env.actor());
  for (BattleFighter& unit : units) strike(env, attacker, unit, hits, factor);
}

bool affects(ActionEnv& env, const BattleFighter& unit, double baseChance) {
  return env.probTest(env.evalProbValue1(env.actor(), unit, baseChance));
}

void performAt(ActionEnv& env, const BattleFighter& unit, const char* clip, double dx, int runMs) {
  if (env.isRecording())
    env.perform(env.actor(), env.createSkillAnimation(env.unitPos(unit) + std::array{dx, 0.0}, clip, runMs));
}

BattleFighter& searchBackRow(ActionEnv& env) {
  BattleFighter* found = &env.target();
  const Units enemies = env.enemyUnits() & env.isReachable();
  const Units column = enemies & env.colOf(env.target()), behindTarget = column & env.backRow();
  if (column.size() > 1) {
    // Each pass overwrites the last, so the final unit in the set's order wins. If the set is
    // empty, the target stays chosen.
    for (BattleFighter& unit : behindTarget) found = &unit;
  } else if (BattleFighter* other = env.randomN(1, enemies & env.backRow()).first()) {
    found = other;
  }
  env.assignRoles(*found, "target");
  return *found;
}

void attackTarget(ActionEnv& env, const char* clip, double dx, int runMs) {
  env.assignRoles(env.target(), "target");
  performAt(env, env.target(), clip, dx, runMs);
}

void attackColumn(ActionEnv& env, const char* clip, double dx, int runMs) {
  env.assignRoles(targetColumn(env), "target");
  performAt(env, env.target(), clip, dx, runMs);
}

void attackRow(ActionEnv& env, const char* clip, double dx, int runMs) {
  if (!env.isRecording()) return;
  env.assignRoles(targetRow(env), "target");
  // Keeps the target's first coordinate and replaces the second by 2: a target at (3, 1) with a
  // `dx` of -1 gives (2, 2).
  const BattlePos position = env.unitPos(env.target()) * std::array{1.0, 0.0} + std::array{dx, 2.0};
  env.perform(env.actor(), env.createSkillAnimation(position, clip, runMs));
}

BattlePos onTargetLine(const ActionEnv& env, double x) {
  BattlePos position = env.unitPos(env.target());
  position.x = x;
  return position;
}

void redFire(ActionEnv& env, Units units, int ms) {
  for (BattleFighter& unit : units) env.redFire(unit, ms);
}

void yellowFire(ActionEnv& env, Units units, int ms) {
  for (BattleFighter& unit : units) env.yellowFire(unit, ms);
}
