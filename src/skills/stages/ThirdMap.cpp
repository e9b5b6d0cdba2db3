#include "skills/SkillFamily.h"

// Skills made for the enemies of the third map. H001's is in heroes/dps/H001.cpp.
namespace {

// ---- M004

void bite(ActionEnv& env) {
  BattleFighter& target = env.target();
  const UnitValues monster = env.loadUnit(env.actor());
  const Damage damage = env.evalDamage(monster, env.loadUnit(target), {1, 1, 0});
  const double bleeding = 0.2 * monster[kAttrAtk] * (1 + monster[kAttrEffectstrg]);
  env.applyHPDamage(target, damage);
  env.applyBuff(target, {.display = "Blood",
                         .duration = 24000,
                         .group = "BLEEDING",
                         .limit = 5,
                         .tags = {"DEBUFF", "DOT", "BLEEDING"},
                         .effects = {periodHPDamage(kBEBurning, bleeding, {.interval = 4000})}});
  env.speak(target, "M03P01_M004_A1", 2000, 800);
  env.applyHPMultiDamage(target, damage, {{0, 0.3}, {333, 1}});
}

// ---- H050: six rushes at random enemies

struct Rush {
  Name role;
  int dashMs, startFrame, strikeMs;
};
constexpr Rush kRushes[] = {
    {"target1", 700, 21, 900},   {"target2", 1133, 34, 1333}, {"target3", 1533, 46, 1733},
    {"target4", 1900, 57, 2100}, {"target5", 2267, 68, 2467}, {"target6", 2600, 78, 2833},
};

struct Prey {
  BattleFighter* unit;  // the enemy of the present rush; null when nobody was left
};

BattleFighter* livingPrey(ActionEnv& env) {
  BattleFighter* unit = env.locals<Prey>().unit;
  return unit && unit->getCell() && !unit->isDying() ? unit : nullptr;
}

void choosePrey(ActionEnv& env, const Rush& rush) {
  BattleFighter* unit = env.locals<Prey>().unit = env.randomN(1, env.enemyUnits()).first();
  if (unit) env.assignRoles(*unit, rush.role);
}

void runToTheMiddle(ActionEnv& env) {
  choosePrey(env, kRushes[0]);
  const Animation run = env.moveTo(env.fixedPos(0, 0, 2), env.runtime(), env.animation("run", env.runtime(), 0, -1));
  env.perform(env.actor(), env.sequence({run, env.animation("skill4")}));
}

void dash(ActionEnv& env, const Rush& rush) {
  if (&rush != kRushes) choosePrey(env, rush);
  const BattleFighter* unit = livingPrey(env);
  if (!unit) return;
  env.perform(env.actor(), env.parallel({env.moveTo(env.unitPos(*unit) + std::array{-1.1, 0.0}, 50),
                                         env.animation("skill4", -1, rush.startFrame)}));
}

void catchBreath(ActionEnv& env) {
  BattleFighter& hero = env.actor();
  env.applyHPRecovery(hero, 0.05 * hero.getHealth().getMaxHp());
  if (env.dispelByHeal(hero) > 0)
    env.applyBuff(hero, {.display = "Dispel", .duration = 3600, .effects = {markEffect()}});
}

// If the enemy is struck for the first time, the hero is healed. If it was struck before, it takes more damage.
void strikePrey(ActionEnv& env) {
  BattleFighter* unit = livingPrey(env);
  if (!unit) return;
  const bool isStruckAgain = env.hasBuff(*unit, "JUATTACK");
  strike(env, *unit, {{0, 1}}, isStruckAgain ? 1.2 : 1);
  addBuffBleeding(env, *unit);
  if (!isStruckAgain) catchBreath(env);
  env.applyBuff(*unit, {.duration = 2634, .tags = {"JUATTACK"}, .effects = {markEffect()}});
}

void addH050(SkillLibrary& library) {
  const int begin = library.cutintime, blows = begin + library.runtime;
  SkillPrototype& skill = library.skill("M03P04_H050_A4");

  auto& farewell = skill.action("mainS", 3200).triggeredBy(SkillTrigger::kComboEnded);
  farewell.at(0, [](ActionEnv& env) {
    if (env.event().side != env.actor().getSide()) return env.exit();
    env.speak(env.actor(), "SK_Bub_M03P04_H050", 2000);
  });
  farewell.at(2200, [](ActionEnv& env) { env.flee(1000); });

  skill.action("passive", 1100).triggeredBy(SkillTrigger::kUnitsDied).at(0, [](ActionEnv& env) {
    if (livingFriends(env).size() == 1) env.flee(1000);
  });

  auto& unique = skill.action("main", 3500 + blows).cutIn("1#SK_H050_A4").at(begin, runToTheMiddle);
  forEachRow<kRushes, dash>([&](const Rush& rush, SkillStep step) {
    unique.at(rush.dashMs + blows, step).at(rush.strikeMs + blows, strikePrey);
  });
}

}  // namespace

void addSkillsOfThirdMap(SkillLibrary& library) {
  auto& m004 = library.skill("M03P01_M004_A1").action("main", 1267);
  m004.at(0, [](ActionEnv& env) { attackTarget(env, "skill1", -1.75, 200); }).at(567, bite);
  addH050(library);
}
