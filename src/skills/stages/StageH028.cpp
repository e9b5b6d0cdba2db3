#include <algorithm>

#include "skills/SkillFamily.h"

// H028 as an enemy: a flurry that also drains health from its target, and attack and defence until the battle ends.
namespace {

// All values are computed when the hero sets off.
struct Flurry {
  Damage damage;
  double stolenRate, drainedHp;
};

void setOff(ActionEnv& env, const char* clip, double share) {
  attackTarget(env, clip, -0.8 + 0.25 * (env.unitPos(env.target()).y - 2));
  const UnitValues victim = env.loadUnit(env.target()), hero = env.loadUnit(env.actor());
  env.locals<Flurry>() = {.damage = env.evalDamage(hero, victim) * share,
                          .stolenRate = 0.05 * (1 + hero[kAttrEffectstrg]),
                          .drainedHp = std::min(0.02 * env.target().getHealth().getMaxHp(), 10 * hero[kAttrAtk])};
}

void pummel(ActionEnv& env) {
  env.applyHPMultiDamage(
      env.target(), env.locals<Flurry>().damage,
      {{0, 0.05}, {167, 0.05}, {400, 0.05}, {633, 0.05}, {833, 0.1}, {1067, 0.1}, {1233, 0.1}, {2300, 0.5}});
}

void stealStrength(ActionEnv& env) {
  const double rate = env.locals<Flurry>().stolenRate;
  env.applyBuff(env.actor(), {.display = {"AtkUp", "DefUp"},
                              .tags = {"BUFF", "ATKUP", "DEFUP", "UNDISPELED"},
                              .effects = {raises(kAttrAtkrate, rate), raises(kAttrDefrate, rate)}});
  env.applyBuff(env.target(), {.display = {"AtkDown", "DefDown"},
                               .tags = {"DEBUFF", "ATKDOWN", "DEFDOWN", "UNDISPELED"},
                               .effects = {lowers(kAttrAtkrate, rate), lowers(kAttrDefrate, rate)}});
}

void drain(ActionEnv& env) {
  const double hp = env.locals<Flurry>().drainedHp;
  env.applyHPRecovery(env.actor(), hp);
  env.applyHPDamage(env.target(), {.val = hp});
  env.paleFire(env.target(), 1100);
}

}  // namespace

void addSkillsOfStageH028(SkillLibrary& library) {
  const int begin = library.cutintime, blows = begin + library.runtime;
  auto addFlurry = [&](const char* script, SkillStep opening) -> BattleSkillAction& {
    auto& main = library.skill(script).action("main", 6800 + blows).cutIn("1#SK_H028_A4").at(begin, opening);
    return main.at(833 + blows, pummel).at(2833 + blows, stealStrength).at(3133 + blows, drain);
  };

  auto& brief = addFlurry("Stage_H028_A4", [](ActionEnv& env) { setOff(env, "skill4", 1); });
  brief.at(3633 + blows, [](ActionEnv& env) { env.exit(); });

  auto& full = addFlurry("Stage_H028_A4_2", [](ActionEnv& env) { setOff(env, "skill4_2", 0.5); });
  full.at(3633 + blows, [](ActionEnv& env) {
    env.applyHPMultiDamage(env.target(), env.locals<Flurry>().damage, {{67, 0.25}, {633, 0.25}, {1933, 0.5}});
  });
  full.at(4200 + blows, [](ActionEnv& env) { env.paleFire(env.target(), 3000); });
}
