/*
 * Builds the skills of a hero who hunts units found by a search of the back row and is rewarded
 * for kills. The main unique skill works in three steps that share the action's locals: the first
 * picks the target, the second deals the damage and settles whether an execution will follow, and
 * the third carries it out or lets the action end early. Its other forms strike the target's
 * column, some after handing out buffs to friends. The passive skill looks at the result after
 * each kind of skill and pays the reward.
 */
#include <algorithm>

#include "skills/SkillKit.h"

// Single blows that finish off weak enemies. A skill that kills brings rage and health.
namespace {

// Lives in the action's locals, so that the later steps deal with the unit the first step found,
// even if a new search would now find another. The third skill uses only the pointer.
struct Execution {
  BattleFighter* target;
  // Written only when the blow would leave less than half of the full health; otherwise it stays
  // as the locals began.
  bool isCertain;
};

void rewardKill(ActionEnv& env) {
  // The triggers are about kinds of skills, so skills that aren't the hero's own have to be sorted
  // out here.
  if (!isOwnSkill(env)) return;
  // Adds up the harm this run did to the opposite side. The reward is paid once, however many
  // units were killed.
  if (ActionEnv::sumSkillHurts(*env.event().run, opposeBattleSide(env.actor().getSide())).deadly == 0) return;
  env.applyRP(env.actor(), 1000);
  // With a full health of 20000 and the setting at 0.15, the amount handed over is 3000.
  env.applyHPHeal(env.actor(), env.actor(), env.actor().getHealth().getMaxHp() * env.setting("PassiveFactor"));
}

void execute(ActionEnv& env, BattleFighter& target, Damage damage) {
  env.unassignRoles(target, "target");
  env.assignRoles(target, "target");
  // Only the animation depends on recording. The buff and the damage must stay outside this
  // condition, or a fight would end differently when it isn't recorded.
  if (env.isRecording()) env.perform(env.actor(), env.animation("skill6"));
  // These blows are far stronger than others, so the hero must not absorb health from them.
  env.applyBuff(env.actor(), {.times = actions(1),
                              .group = "H007APSORB",
                              .limit = 1,
                              .tags = {"H007APSORB"},
                              .effects = {lowers(kAttrAbsorption, env.actor().getAttributes()[kAttrAbsorption])}});
  // Each share is 1 here, so each of the seven hits carries the whole damage and not a part of it.
  // The buff above has lowered absorption by its own present value, for example 0.3 - 0.3 = 0.
  env.applyHPMultiDamage(target, damage, {{433, 1}, {533, 1}, {1300, 1}, {1467, 1}, {1600, 1}, {1800, 1}, {2133, 1}});
}

void spreadOverLord(ActionEnv& env, bool doubles) {
  for (BattleFighter& unit : env.friendUnits() & env.underSect(servedSect(env, "SECT4"))) applyBuffOverLord(env, unit);
  // A friend with three "OSKE" buffs gets three more if `doubles` is set and one more if not; a
  // friend with none gets nothing here. The count is taken after the first loop, so it sees what
  // that loop has changed.
  for (BattleFighter& unit : env.friendUnits())
    if (const int stacks = env.countBuffs(unit, "OSKE")) applyBuffOverLord(env, unit, doubles ? stacks : 1);
  // Comes last, when both loops have handed out their buffs.
  sharpenByOverLords(env);
}

void strikeColumn(ActionEnv& env) {
  strikeAll(env, targetColumn(env), {{0, 0.25}, {100, 0.25}, {233, 0.25}, {367, 0.25}});
}

}  // namespace

void addSkillsOfH007(SkillLibrary& library) {
  const int runtime = library.runtime;
  const int begin = library.cutintime, blows = begin + runtime;  // in ms: when the cut-in ends, when the blows begin

  auto& passive = library.skill("SK_H007_Passive").setting("PassiveFactor", 0.15);
  // The same function answers all four kinds of skills, and it needs the setting above for the
  // healing.
  passive.action("passive1").triggeredBy(SkillTrigger::kAfterRegularSkill).at(0, rewardKill);
  passive.action("passive2").triggeredBy(SkillTrigger::kAfterCardSkill).at(0, rewardKill);
  passive.action("passive3").triggeredBy(SkillTrigger::kAfterUniqueSkill).at(0, rewardKill);
  passive.action("passive4").triggeredBy(SkillTrigger::kAfterDebutSkill).at(0, rewardKill);

  auto& a1 = library.skill("SK_H007_A1").action("main", 2167 + runtime);
  a1.at(0, [](ActionEnv& env) { attackTarget(env, "skill1", -0.95); });
  a1.at(300 + runtime, [](ActionEnv& env) { strike(env, env.target(), {{0, 0.2}, {1000, 0.8}}); });

  auto& a2 = library.skill("SK_H007_A2").action("main", 2000 + runtime);
  a2.at(0, [](ActionEnv& env) { attackTarget(env, "skill2", -0.7); });
  a2.at(267 + runtime, [](ActionEnv& env) {
    strike(env, env.target(), {{0, 0.1}, {333, 0.1}, {733, 0.2}, {867, 0.2}, {1100, 0.4}});
    env.applyRP(env.actor(), 100);
  });

  auto& a3 = library.skill("SK_H007_A3").action("main", 2167 + runtime);
  a3.at(0, [](ActionEnv& env) {
    // The target is searched for instead of taken from env.target(), so the next step must use the
    // stored pointer.
    BattleFighter& target = *(env.locals<Execution>().target = &searchBackRow(env));
    performAt(env, target, "skill3", -1);
  });
  a3.at(233 + runtime, [](ActionEnv& env) {
    BattleFighter& target = *env.locals<Execution>().target;
    strike(env, target, {{0, 0.2}, {1000, 0.8}});
    if (affects(env, target, 0.5)) applyBuffSilence(env, target);
  });
  a3.at(1800 + runtime, gainRage<100>);

  const int flowerBegin = library.flowercutintime, flowerBlows = flowerBegin + runtime;
  // The action has no fixed length. The last step ends it through protectAndExit, so that call has
  // to be reached whether or not there is an execution.
  auto& a4 = library.skill("SK_H007_A4").action("main", BattleSkillAction::kIndefinite).cutIn("4#SK_H007_A4");
  a4.at(flowerBegin, [](ActionEnv& env) {
    BattleFighter& target = *(env.locals<Execution>().target = &searchBackRow(env));
    performAt(env, target, "skill4", -1.5);
  });
  a4.at(300 + flowerBlows, [](ActionEnv& env) {
    BattleFighter& target = *env.locals<Execution>().target;
    const UnitValues values = env.loadUnit(target);
    Damage damage = env.evalDamage(env.loadUnit(env.actor()), values);
    // At 0.4 of its health a target takes 1.6 times the damage, and near 0 almost twice as much.
    // At 0.5 or more nothing is added, so the factor jumps from 1 to about 1.5 just below that
    // mark.
    if (values.hpRatio < 0.5) damage.val *= 2 - values.hpRatio;
    // The less health the blow would leave, the likelier the execution is.
    const double left = (values.hp + values.shield - damage.val) / target.getHealth().getMaxHp();
    // With 4000 of 10000 health, no shield and a blow of 3000, 0.1 would be left, which gives 0.2
    // + 0.5 - 0.1 = 0.6 for the test. It is made now, before the damage is applied, and its result
    // waits for the next step.
    if (left < 0.5) env.locals<Execution>().isCertain = affects(env, target, 0.2 + 0.5 - left);
    env.applyHPMultiDamage(target, damage,
                           {{0, 0.1},
                            {1233, 0.16},
                            {1833, 0.15},
                            {2066, 0.15},
                            {2200, 0.06},
                            {2266, 0.06},
                            {2400, 0.06},
                            {2500, 0.06},
                            {2833, 0.2}});
  });
  a4.at(3767 + flowerBlows, [](ActionEnv& env) {
    const Execution& plan = env.locals<Execution>();
    const UnitValues values = env.loadUnit(*plan.target);
    Damage damage = env.evalDamage(env.loadUnit(env.actor()), values);
    // Replaces the computed amount by one that covers the full health and the present shield, and
    // is at least 999999. A unit with 1500000 health and a shield of 100000 gets 1600000.
    damage.val = std::max(plan.target->getHealth().getMaxHp() + values.shield, 999999.0);
    // The mark "H007NOKILL" prevents the execution even after a successful test.
    const bool isExecuted = plan.isCertain && !plan.target->isMarked("H007NOKILL");
    if (isExecuted) execute(env, *plan.target, damage);
    // The longer time leaves room for the execution, whose last hit lands after 2133 ms. The sect
    // is protected in both cases.
    protectAndExit(env, isExecuted ? 3400 : 733, [](ActionEnv& later) { protectSect(later, "SECT4", "H007FLOWER"); });
  });

  // `prepare` may be null, as for the plainest form. Otherwise it is added before the strike for
  // the same ms, so that the buffs are meant to be there when the column is hit.
  auto addColumnSkill = [&](const char* name, SkillStep prepare) {
    auto& skill = library.skill(name).action("main", 1433 + blows).cutIn("1#SK_H007_A4");
    skill.at(begin, [](ActionEnv& env) { attackColumn(env, "skill4", -1); });
    if (prepare) skill.at(700 + blows, prepare);
    skill.at(700 + blows, strikeColumn);
  };
  addColumnSkill("SK_H007_A4_Awaken", [](ActionEnv& env) { spreadOverLord(env, true); });
  addColumnSkill("SK_H007_A4_AwakenDebut", [](ActionEnv& env) { spreadOverLord(env, true); });
  addColumnSkill("SK_H007_A4_Debut", [](ActionEnv& env) { spreadOverLord(env, false); });
  addColumnSkill("SK_H007_A4_ZERO", nullptr);

  // ---- the plainer forms, for regular attacks and for enemies in the campaign

  auto& zero1 = library.skill("SK_H007_A1_ZERO").action("main", 1233 + runtime);
  zero1.at(0, [](ActionEnv& env) { attackTarget(env, "skill1", -0.6); });
  zero1.at(300 + runtime, [](ActionEnv& env) { strike(env, env.target(), {{0, 0.2}, {633, 0.8}}); });

  auto& zero2 = library.skill("SK_H007_A2_ZERO").action("main", 2000 + runtime);
  zero2.at(0, [](ActionEnv& env) { attackTarget(env, "skill2", -0.7); });
  zero2.at(267 + runtime, [](ActionEnv& env) {
    strike(env, env.target(), {{0, 0.1}, {333, 0.1}, {733, 0.2}, {867, 0.2}, {1100, 0.4}});
  });

  // Strikes the main target instead of searching the back row, so it needs no locals, and it
  // brings neither silence nor rage.
  auto& zero3 = library.skill("SK_H007_A3_ZERO").action("main", 1900 + runtime);
  zero3.at(0, [](ActionEnv& env) { attackTarget(env, "skill3", -0.9); });
  zero3.at(233 + runtime, [](ActionEnv& env) {
    strike(env, env.target(), {{0, 0.2}, {367, 0.2}, {733, 0.2}, {1167, 0.4}});
  });
}
