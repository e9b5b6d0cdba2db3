#include "skills/SkillKit.h"

Units targetColumn(const ActionEnv& env) { return env.enemyUnits() & env.colOf(env.target()); }

double shareInColumn(Units column, const BattleFighter& unit, double behind) {
  return column.size() == 1 || unit.getRow() == 1 ? 1 : behind;
}

bool strike(ActionEnv& env, const UnitValues& attacker, BattleFighter& unit, std::initializer_list<Hit> hits,
            double factor) {
  const Damage damage = env.evalDamage(attacker, env.loadUnit(unit));
  env.applyHPMultiDamage(unit, damage * factor, hits);
  return damage.crit;
}

bool strike(ActionEnv& env, BattleFighter& unit, std::initializer_list<Hit> hits, double factor) {
  return strike(env, env.loadUnit(env.actor()), unit, hits, factor);
}

bool affects(ActionEnv& env, const BattleFighter& unit, double baseChance) {
  return env.probTest(env.evalProbValue1(env.actor(), unit, baseChance));
}

void performAt(ActionEnv& env, const BattleFighter& unit, const char* clip, double dx) {
  if (env.isRecording()) env.performSkill(env.unitPos(unit) + std::array{dx, 0.0}, clip);
}

void attackTarget(ActionEnv& env, const char* clip, double dx) {
  env.assignRoles(env.target(), "target");
  performAt(env, env.target(), clip, dx);
}

void attackColumn(ActionEnv& env, const char* clip, double dx) {
  env.assignRoles(targetColumn(env), "target");
  performAt(env, env.target(), clip, dx);
}

void redFire(ActionEnv& env, Units units, int ms) {
  for (BattleFighter& unit : units) env.redFire(unit, ms);
}

void yellowFire(ActionEnv& env, Units units, int ms) {
  for (BattleFighter& unit : units) env.yellowFire(unit, ms);
}

namespace {

// The festival whose mark the owner wears changes the looks.
Names flowerDisplay(const ActionEnv& env) {
  if (env.hasBuff(env.actor(), "MOONBUFF")) return "MidAutumnProtect";
  if (env.hasBuff(env.actor(), "H004BirthdayPartyBUFF")) return "H004BirthdayPartyProtect";
  if (env.hasBuff(env.actor(), "ChristmasBUFF")) return {"ChristmasProtect1", "ChristmasProtect2", "FlowerProtect"};
  return "FlowerProtect";
}

}  // namespace

void applyBuffFlower(ActionEnv& env, Units flowers, Name group, Attribute extra) {
  const Names display = flowerDisplay(env);
  for (BattleFighter& unit : flowers) {
    // Worked out anew for each: the owner may be among them.
    const double value = 0.15 * (1 + env.actor().getAttributes()[kAttrEffectstrg]);
    BuffConfig buff = {.display = display,
                       .times = endRounds(2),
                       .group = group,
                       .limit = 1,
                       .tags = {"BUFF", group},
                       .effects = {raises(kAttrAtkrate, value), raises(kAttrDefrate, value)}};
    if (extra != kNoAttribute) buff.effects.push_back(raises(extra, value));
    env.applyBuff(unit, buff);
  }
}
