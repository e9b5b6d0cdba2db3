/*
 * Builds the skill timelines of one hero, whose card skills strike a single target and then make
 * it bleed. The unique skill is a chain over the whole enemy side: the slam stores the hero's
 * values and strikes, the aftershock damages and marks the neighbours of each enemy, and a last
 * step weakens those that bear the mark. The later links read what the earlier ones left behind,
 * so their order matters.
 */
#include <algorithm>

#include "skills/SkillKit.h"

// A batter who deepens wounds. The unique skill shakes the ground, and each enemy then shakes its neighbours.
namespace {

// In each of these lists the shares add up to 1. They are shared across forms that don't match by
// number: this one serves "SK_H049_A1" and "SK_H049_A2_ZERO", and `kSlowSwings` serves
// "SK_H049_A2" and "SK_H049_A1_ZERO". A change to one list therefore alters two skills.
const std::initializer_list<Hit> kThreeSwings = {{0, 0.3}, {467, 0.3}, {1233, 0.4}};
const std::initializer_list<Hit> kSlowSwings = {{0, 0.2}, {333, 0.2}, {1167, 0.2}, {1500, 0.4}};
const std::initializer_list<Hit> kQuickSwings = {{0, 0.2}, {433, 0.2}, {733, 0.2}, {1167, 0.4}};

void deepenWound(ActionEnv& env) { addBuffBleeding(env, env.target()); }

void rallyAndSwing(ActionEnv& env) {
  // Loaded first and handed to the strike at the end, so the strike works with the hero's values
  // from before the rage and the buff.
  const UnitValues hero = env.loadUnit(env.actor());
  env.applyRP(env.actor(), 100);
  // One test against the enemy target decides for the whole front row: either all of these friends
  // get the buff or none does.
  if (affects(env, env.target(), 0.2))
    applyToAll(env, env.friendUnits() & env.frontRow(),
               {.display = "UnEffectRateUp",
                .duration = kLongBuffMs,
                .group = "UNEFFECTRATEUPB",
                .limit = 1,
                .tags = {"BUFF", "UNEFFECTRATEUP", "UNEFFECTRATEUPB"},
                .effects = {raises(kAttrUneffectrate, 0.2 * strengthOf(env))}});
  strike(env, hero, env.target(), kSlowSwings);
}

// The buffs are given before the strike, so they count for it, too.
void windUpAndSwing(ActionEnv& env) {
  // Read before the strike, so the target's health before this blow counts. If halfStrengthOf(env)
  // is 1, a target at half health is slowed by 0.25 and one at full health by 0.5, which is also
  // the cap for a stronger hero.
  const double slowing = std::min(0.5 * halfStrengthOf(env) * env.target().getHealth().getHpRatio(), 0.5);
  if (affects(env, env.target(), 0.2))
    env.applyBuff(env.target(), {.display = "RPSpeedDown",
                                 .duration = 8000,
                                 .tags = {"DEBUFF", "DEFDOWN"},
                                 .effects = {lowers(kAttrRprecvrate, slowing)}});
  env.applyBuff(env.actor(), {.display = "HurtRateUp",
                              .duration = kLongBuffMs,
                              .group = "HURTRATEUPA",
                              .limit = 1,
                              .tags = {"BUFF", "HURTRATEUP", "HURTRATEUPA"},
                              .effects = {raises(kAttrHurtrate, 0.1 * strengthOf(env))}});
  hardenOwner(env);
  strike(env, env.target(), kQuickSwings);
}

// ---- the unique skill; its chances of daze depend on the main target's resistance

const std::initializer_list<Hit> kSlams = {{0, 0.5}, {1067, 0.5}};

void stepAmongEnemies(ActionEnv& env) {
  env.assignRoles(env.enemyUnits(), "target");
  // The sign of the second argument mirrors the position, so that both sides step in the same way
  // from their own point of view.
  env.performSkill(env.fixedPos(0, env.actor().getSide() == kBattleSideA ? -1 : 1, 2), "skill4");
}

void slamGround(ActionEnv& env) {
  // The aftershock and the weakening read these values through kept(), so this step has to run
  // before them. They thus reckon with the hero as he was at the slam, whatever buffs have come or
  // gone since.
  env.keep(env.loadUnit(env.actor()));
  for (BattleFighter& unit : env.enemyUnits()) {
    strike(env, env.kept(), unit, kSlams);
    if (affects(env, env.target(), 0.12)) applyBuffDaze(env, unit);
    addBuffBleeding(env, unit);
  }
}

// The centre is taken out, so no unit is shaken by itself. As each enemy is a centre in turn, a
// unit is hit once for each enemy that counts it as a neighbour: a unit between two others takes
// two shakes.
void shakeNeighbours(ActionEnv& env, const BattleFighter& centre) {
  for (BattleFighter& unit : (env.enemyUnits() & env.neighborsOf(centre)) - env.oneself(centre)) {
    env.applyHPDamage(unit, env.evalDamage(env.kept(), env.loadUnit(unit), {1, 0.2, 0}));
    // The mark has no effect on values here; it tells weakenTheShaken whom to pick. It needs to
    // last only until that step, which is set for the same ms.
    env.applyBuff(unit, {.duration = 1000, .tags = {"VARNITH"}, .effects = {markEffect()}});
  }
}

void aftershock(ActionEnv& env) {
  for (BattleFighter& unit : env.enemyUnits()) shakeNeighbours(env, unit);
}

void echoAftershock(ActionEnv& env) {
  // Each enemy gets two separate tries. If a try came to exactly one half, there would be no echo
  // in a quarter of the cases, one in half of them and two in the last quarter.
  for (BattleFighter& unit : env.enemyUnits())
    for (int echo = 0; echo < 2; ++echo)
      if (affects(env, unit, 0.5)) shakeNeighbours(env, unit);
}

void weakenTheShaken(ActionEnv& env) {
  // Picks units, not marks, so a unit that was shaken several times is still weakened once. The
  // amount comes from the kept values: an effect strength of 0.5 lowers the attack rate by 0.1 *
  // 1.5 = 0.15.
  for (BattleFighter& unit : env.enemyUnits() & env.hasBuff("VARNITH")) {
    env.applyBuff(unit, {.display = "AtkDown",
                         .duration = 16000,
                         .group = "ATKRATEDOWNB",
                         .limit = 1,
                         .tags = {"DEBUFF", "ATKDOWN", "ATKRATEDOWNB"},
                         .effects = {lowers(kAttrAtkrate, 0.1 * (1 + env.kept()[kAttrEffectstrg]))}});
    if (affects(env, env.target(), 0.08)) applyBuffDaze(env, unit);
  }
}

}  // namespace

void addSkillsOfH049(SkillLibrary& library) {
  const int runtime = library.runtime;
  const int begin = library.cutintime, blows = begin + runtime;  // in ms: when the cut-in ends, when the blows begin

  auto& a1 = library.skill("SK_H049_A1").action("main", 1700 + runtime);
  a1.at(0, [](ActionEnv& env) { attackTarget(env, "skill1", -0.7); });
  a1.at(100 + runtime, [](ActionEnv& env) { strike(env, env.target(), kThreeSwings); }).at(100 + runtime, deepenWound);

  auto& a2 = library.skill("SK_H049_A2").action("main", 2567 + runtime);
  a2.at(0, [](ActionEnv& env) { attackTarget(env, "skill2", -0.7); });
  a2.at(233 + runtime, rallyAndSwing).at(233 + runtime, deepenWound);

  auto& a3 = library.skill("SK_H049_A3").action("main", 2200 + runtime);
  a3.at(0, [](ActionEnv& env) { attackTarget(env, "skill3", -0.7); });
  a3.at(233 + runtime, windUpAndSwing).at(233 + runtime, deepenWound);

  // `stepsIn` is apart from `blows` because one form steps in at 0, before the cut-in has ended,
  // while its blows keep their time.
  auto addQuake = [&](const char* name, int stepsIn) -> BattleSkillAction& {
    return library.skill(name).action("main", 2834 + blows).cutIn("1#SK_H049_A4").at(stepsIn, stepAmongEnemies);
  };
  // The second slam lands at 500 + 1067 = 1567 ms after `blows`, so the shock comes only when both
  // have landed.
  const int shock = 2400 + blows;
  for (const char* name : {"SK_H049_A4", "SK_H049_A4_Awaken", "SK_H049_A4_Debut"})
    addQuake(name, begin).at(500 + blows, slamGround).at(shock, aftershock).at(shock, weakenTheShaken);
  auto& echoing = addQuake("SK_H049_A4_AwakeDebut", 0).at(500 + blows, slamGround);  // while the cut-in still plays
  // weakenTheShaken is added after both steps that set marks, as it looks for those marks.
  echoing.at(shock, aftershock).at(shock, echoAftershock).at(shock, weakenTheShaken);

  // ---- the plainer forms, for regular attacks and for enemies in the campaign

  auto& zero1 = library.skill("SK_H049_A1_ZERO").action("main", 1900 + runtime);
  zero1.at(0, [](ActionEnv& env) { attackTarget(env, "skill1", -0.7); });
  zero1.at(233 + runtime, [](ActionEnv& env) { strike(env, env.target(), kSlowSwings); });

  auto& zero2 = library.skill("SK_H049_A2_ZERO").action("main", 1700 + runtime);
  zero2.at(0, [](ActionEnv& env) { attackTarget(env, "skill2", -0.7); });
  zero2.at(100 + runtime, [](ActionEnv& env) { strike(env, env.target(), kThreeSwings); });

  auto& zero3 = library.skill("SK_H049_A3_ZERO").action("main", 2200 + runtime);
  zero3.at(0, [](ActionEnv& env) { attackTarget(env, "skill3", -0.7); });
  zero3.at(233 + runtime, [](ActionEnv& env) { strike(env, env.target(), kQuickSwings); });

  // Has neither marks nor kept values, so the aftershock steps can't simply be added here: they
  // need what slamGround keeps.
  addQuake("SK_H049_A4_ZERO", begin).at(500 + blows, [](ActionEnv& env) { strikeAll(env, env.enemyUnits(), kSlams); });
}
