/*
 * Registers a hero's cards, unique skill and passives with the SkillLibrary as actions whose steps
 * run at set times in ms. An attack first brings the hero to its target or row and lands the blows
 * later, counted from runtime or, with a cut-in, from cutintime plus runtime. The passive leaves a
 * buff tagged H023P, which evalAgainstShield looks for when the first card, the third card or
 * SK_H023_A4 reckons damage. The plainer forms hold a second action under kTransfigured, the key
 * that the transfiguration also receives.
 */
#include "skills/SkillKit.h"

// Strikes rows, and is likelier to hit critically where there are shields. The plainer forms change with the hero's
// figure.
namespace {

constexpr int kRun = 360;  // in ms; the hero runs longer than others
constexpr Name kTransfigured = "H223";

// If the unit has a shield, the hero's critical rate rises until the skill ends.
Damage evalAgainstShield(ActionEnv& env, const UnitValues& defender) {
  BattleFighter& hero = env.actor();
  // The buff has to come before loadUnit(hero), or the raised rate would be missing from the
  // values used here. With only the passive's 0.05, the critical rate rises by 0.05. Limit 1 keeps
  // it from adding up over a row, but it stays until the skill ends, so an unshielded unit struck
  // after a shielded one is judged with the raised rate as well.
  if (defender.shield > 0 && env.hasBuff(hero, "H023P"))
    env.applyBuff(hero, {.times = actions(1, BuffTimingFilter::actor(hero)),
                         .group = "SHIELDCRIT",
                         .limit = 1,
                         .tags = {"ShieldCrit"},
                         .effects = {raises(kAttrCritrate, hero.getAttributes()[kAttrShieldcritrate])}});
  return env.evalDamage(env.loadUnit(hero), defender);
}

void cutThroughShields(ActionEnv& env) {
  for (BattleFighter& unit : targetRow(env)) {
    // Loaded before any damage, so the check for the second blow below sees the shield as it was,
    // even if the first blow has broken it.
    const UnitValues defender = env.loadUnit(unit);
    const Damage damage = evalAgainstShield(env, defender);
    env.applyHPMultiDamage(unit, damage, {{0, 0.3}, {1000, 0.7}});
    // A shielded unit takes the same damage a second time, now past the shield. For a damage of
    // 1000 that is 300 at once and 700 after 1000 ms, twice over.
    if (defender.shield > 0) env.applyHPMultiDamage(unit, damage, {{0, 0.3}, {1000, 0.7}}, 0, /*ignoresShield=*/true);
  }
}

// Every unit of the row takes the damage that the main target would take.
void raceAlongRow(ActionEnv& env) {
  // Comes before the blows, so if the hero is among these units, the raise already counts when
  // evalAgainstShield loads the hero.
  applyToAll(env, env.friendUnits() & env.marked(servedSect(env, "SECT1")),
             {.display = "CritRateUp",
              .times = endRounds(3),
              .group = "H023CRITRATEUP",
              .limit = 1,
              .tags = {"BUFF", "H023CRITRATEUP"},
              .effects = {raises(kAttrCritrate, 0.2 * strengthOf(env))}});
  // The evaluation stands inside the loop and is done anew for each unit, with the main target's
  // values loaded again; the unit itself only receives the result.
  for (BattleFighter& unit : targetRow(env))
    env.applyHPMultiDamage(unit, evalAgainstShield(env, env.loadUnit(env.target())),
                           {{0, 0.08}, {167, 0.12}, {333, 0.07}, {500, 0.09}, {667, 0.13}, {833, 0.11}, {1400, 0.4}});
}

void rewardCriticalHit(ActionEnv& env) {
  // The event's run is read only once isOwnSkill has agreed. However many hits were critical, a
  // friend gets the 50 once.
  if (!isOwnSkill(env) || !ActionEnv::sumSkillHurts(*env.event().run, opposeBattleSide(env.actor().getSide())).crit)
    return;
  for (BattleFighter& unit : env.friendUnits()) env.applyRP(unit, 50);
}

// Each of these skills has a second action for the transfigured hero.
void addPlainerForms(SkillLibrary& library) {
  const int runtime = library.runtime, blows = library.cutintime + runtime;

  auto& zero1 = library.skill("SK_H023_A1_ZERO").action("main", 2266 + runtime);
  zero1.at(0, [](ActionEnv& env) { attackTarget(env, "skill1", -1, kRun); });
  zero1.at(750 + runtime, [](ActionEnv& env) {
    strike(env, env.target(), {{0, 0.25}, {480, 0.25}, {810, 0.25}, {1080, 0.25}});
  });
  auto& white1 = zero1.action("mainT", 1627 + runtime).entryPoint(kTransfigured);
  white1.at(0, [](ActionEnv& env) { attackTarget(env, "skill1", -0.8, kRun); });
  white1.at(600 + runtime, [](ActionEnv& env) {
    strike(env, env.target(), {{0, 0.2}, {690, 0.25}, {750, 0.25}, {810, 0.3}});
  });

  auto& zero2 = library.skill("SK_H023_A2_ZERO").action("main", 1410 + runtime);
  zero2.at(0, [](ActionEnv& env) { attackTarget(env, "skill2", -0.5, kRun); });
  zero2.at(330 + runtime, [](ActionEnv& env) { strike(env, env.target(), {{0, 0.3}, {510, 0.7}}); });
  auto& white2 = zero2.action("mainT", 1230 + runtime).entryPoint(kTransfigured);
  white2.at(0, [](ActionEnv& env) { attackTarget(env, "skill2", -0.4, kRun); });
  white2.at(420 + runtime, [](ActionEnv& env) {
    // Of the two forms of this card, only the transfigured one brings the hero rage.
    env.applyRP(env.actor(), 100);
    strike(env, env.target(), {{0, 0.33}, {210, 0.33}, {360, 0.34}});
  });

  auto& zero3 = library.skill("SK_H023_A3_ZERO").action("main", 1770 + runtime);
  zero3.at(0, [](ActionEnv& env) { attackTarget(env, "skill3", -0.9, kRun); });
  zero3.at(180 + runtime, [](ActionEnv& env) {
    strike(env, env.target(), {{0, 0.1}, {150, 0.2}, {390, 0.1}, {690, 0.3}, {930, 0.3}});
  });
  auto& white3 = zero3.action("mainT", 2280 + runtime).entryPoint(kTransfigured);
  white3.at(0, [](ActionEnv& env) { attackTarget(env, "skill3", -1.1, kRun); });
  white3.at(630 + runtime, [](ActionEnv& env) {
    strike(env, env.target(), {{0, 0.2}, {510, 0.2}, {990, 0.3}, {1230, 0.3}});
  });

  auto& zero4 = library.skill("SK_H023_A4_ZERO").action("main", 1950 + blows).cutIn("1#SK_H023_A4");
  zero4.at(0, [](ActionEnv& env) { attackTarget(env, "skill4", -0.6, kRun); });
  zero4.at(180 + blows, [](ActionEnv& env) {
    env.applyGrabEffect();
    strike(env, env.target(), {{0, 0.3}, {960, 0.7}});
  });
  auto& white4 = zero4.action("mainT", 1500 + blows).cutIn("1#SK_H223_A4").entryPoint(kTransfigured);
  white4.at(0, [](ActionEnv& env) {
    // The role is filled from the enemies with NUMB first, since the two lines below read
    // env.target().
    env.assignRoles(env.enemyUnits() & env.hasBuff("NUMB"), "target");
    env.assignRoles(env.target(), "target2");
    performAt(env, env.target(), "skill4", -0.8, kRun);
  });
  white4.at(570 + blows, [](ActionEnv& env) {
    strike(env, env.target(), {{0, 0.1}, {120, 0.1}, {330, 0.2}, {450, 0.2}, {570, 0.4}});
  });
}

}  // namespace

void addSkillsOfH023(SkillLibrary& library) {
  const int runtime = library.runtime;
  const int begin = library.cutintime, blows = begin + runtime;  // in ms: when the cut-in ends, when the blows begin

  auto& passive = library.skill("SK_H023_Passive").setting("PassiveFactor", 0.05).action("passive");
  passive.triggeredBy(SkillTrigger::kSelfEnter);
  // The tag is what evalAgainstShield looks for, and the attribute is the amount that it adds to
  // the critical rate. Without this buff, shields change nothing there.
  passive.at(0, [](ActionEnv& env) {
    env.applyBuff(env.actor(),
                  {.tags = {"H023P"}, .effects = {raises(kAttrShieldcritrate, env.setting("PassiveFactor"))}});
  });

  auto& a1 = library.skill("SK_H023_A1").action("main", 2167 + runtime);
  a1.at(0, [](ActionEnv& env) { attackTarget(env, "skill1", -0.9, kRun); });
  a1.at(300 + runtime, [](ActionEnv& env) {
    env.applyHPMultiDamage(env.target(), evalAgainstShield(env, env.loadUnit(env.target())), {{0, 0.35}, {1000, 0.65}});
  });

  auto& a2 = library.skill("SK_H023_A2").action("main", 1410 + runtime);
  a2.at(0, [](ActionEnv& env) { attackTarget(env, "skill2", -0.5, kRun); });
  a2.at(330 + runtime, [](ActionEnv& env) {
    env.applyRP(env.actor(), 100);
    addBuffBleeding(env, env.target());
    strike(env, env.target(), {{0, 0.3}, {510, 0.7}});
  });

  auto& a3 = library.skill("SK_H023_A3").action("main", 2167 + runtime);
  a3.at(0, [](ActionEnv& env) { attackRow(env, "skill3", -0.9, kRun); });
  a3.at(300 + runtime, cutThroughShields);
  a3.at(1500 + runtime, gainRage<100>);

  auto& a4 = library.skill("SK_H023_A4").action("main", 2400 + blows).cutIn("1#SK_H023_A4");
  a4.at(begin, [](ActionEnv& env) { attackRow(env, "skill4", -1.2); });
  a4.at(500 + blows, raceAlongRow);
  // A second action of the same skill, started by its trigger and not by the timeline above. The
  // three variants below don't register one.
  a4.action("passive").triggeredBy(SkillTrigger::kAfterUniqueSkill).at(0, rewardCriticalHit);

  // These variants share one timeline and go through neither raceAlongRow nor evalAgainstShield,
  // so they don't hand out the critical rate buff.
  for (const char* name : {"SK_H023_A4_Awaken", "SK_H023_A4_Debut", "SK_H023_A4_AwakenDebut"}) {
    auto& skill = library.skill(name).action("main", 1950 + blows).cutIn("1#SK_H023_A4");
    skill.at(0, [](ActionEnv& env) { attackRow(env, "skill4", -0.6); });  // while the cut-in still plays
    skill.at(180 + blows, [](ActionEnv& env) { strikeAll(env, targetRow(env), {{0, 0.3}, {960, 0.7}}); });
  }

  addPlainerForms(library);
  addTransfiguration(library.skill("SK_H023_Transfigure"),
                     [](ActionEnv& env) { transfigureBelow(env, 0.5, kTransfigured, "Model_H223"); });
}
