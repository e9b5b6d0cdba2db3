/*
 * Registers the skills of H048 as timelines of steps, with times in ms. The cards start their move
 * at 0 and land the blows only after `runtime` has passed, so these steps are timed from there.
 * The unique skill first waits for the cut-in, then approaches, shows fire on the column and runs
 * `strikeAnvil`. That step turns the burning on the target into one number, the heat, and hands it
 * to a forging function for each friend before the column is struck. The forms ending in ZERO
 * reuse the same builders but leave out the extra effects.
 */
#include "skills/SkillKit.h"

// A smith. Sets a column on fire, and the more the target burns, the larger are the shields for the team.
namespace {

// The shares add up to 1: six blows of 0.1 and a last one of 0.4. Offsets count from the step's
// own start, so the last blow falls at 633 + 900 = 1533 ms after `runtime`, inside the card's
// 1900.
void hammerSevenTimes(ActionEnv& env) {
  strike(env, env.target(), {{0, 0.1}, {233, 0.1}, {367, 0.1}, {500, 0.1}, {633, 0.1}, {767, 0.1}, {900, 0.4}});
}

// Seven shares of 0.1 and one of 0.3 make 1. Started at 133, the last blow falls 2500 ms after
// `runtime`, inside the card's 2966.
void hammerEightTimes(ActionEnv& env) {
  strike(env, env.target(),
         {{0, 0.1}, {533, 0.1}, {900, 0.1}, {1200, 0.1}, {1533, 0.1}, {1800, 0.1}, {2100, 0.1}, {2367, 0.3}});
}

// One roll against the target decides for the whole front row: either all friends there get the
// buff or none does. The group with a limit of 1 keeps a second casting from adding up.
void temperFront(ActionEnv& env) {
  if (affects(env, env.target(), 0.2))
    applyToAll(env, env.friendUnits() & env.frontRow(),
               {.display = "UnCritRateUp",
                .duration = kLongBuffMs,
                .group = "UNCRITRATEUPB",
                .limit = 1,
                .tags = {"BUFF", "UNCRITRATEUP", "UNCRITRATEUPB"},
                .effects = {raises(kAttrUncritrate, 0.2 * strengthOf(env))}});
}

// ---- the unique skill

// `heat` is the hero's defence for each burning buff on the target, raised by twice the hero's effect strength.
using Forging = void (*)(ActionEnv& env, BattleFighter& comrade, double heat);

// The shield is reckoned from the hero, not from the comrade who receives it. It has no group and
// no limit, unlike the buff of `temperFront`.
void forgeShield(ActionEnv& env, BattleFighter& comrade, double value) {
  env.applyBuff(comrade, {.display = "Shield",
                          .duration = kLongBuffMs,
                          .tags = {"BUFF", "SHIELD"},
                          .effects = {evalShieldValue(env.actor(), value)}});
}

// Needs both shield settings on the skill that runs it. With 1.2 and 0, a heat of 1000 gives a
// shield of 1200.
void forgeHeavyShield(ActionEnv& env, BattleFighter& comrade, double heat) {
  forgeShield(env, comrade, heat * env.setting("shieldFactor1") + env.setting("shieldFactor2"));
}

// The comrade's own rate for being healed is worked in here, once, so a later change of that rate
// does not alter this number. With a heat of 1000 and a rate of 0.5 the healing is 1000 * 0.2 *
// 1.5 = 300 every 4000 ms, next to a shield of 1000.
void forgeWarmShield(ActionEnv& env, BattleFighter& comrade, double heat) {
  const double healing = heat * 0.2 * (1 + comrade.getAttributes()[kAttrBecuredrate]);
  forgeShield(env, comrade, heat);
  env.applyBuff(comrade, {.display = "HpRecovery",
                          .duration = kLongBuffMs,
                          .tags = {"BUFF", "HEAL"},
                          .effects = {periodHPRecover("HEAL", healing, {.interval = 4000})}});
}

// The order matters. The column is set on fire first, so that the new fire on the target counts
// towards the heat, and the shields are up before the blow. Only burning on the target itself
// counts, not on the rest of the column. Three burning buffs, a defence of 500 and an effect
// strength of 0.25 give 3 * 500 * 1.5 = 2250. Without burning the heat is 0, and the forging still
// runs with it.
template <Forging kForge>
void strikeAnvil(ActionEnv& env) {
  const UnitValues hero = env.loadUnit(env.actor());
  for (BattleFighter& unit : targetColumn(env)) applyBuffBurning(env, unit);
  const double heat = env.countBuffs(env.target(), "BURNING") * hero[kAttrDef] * (1 + 2 * hero[kAttrEffectstrg]);
  for (BattleFighter& comrade : env.friendUnits()) kForge(env, comrade, heat);
  for (BattleFighter& unit : targetColumn(env)) strike(env, hero, unit, {{0, 1}});
}

// Strikes before the hero has reached the target.
void strikeOnTheWay(ActionEnv& env, const char* clip, double dx) {
  performAt(env, env.target(), clip, dx);
  strike(env, env.target(), {{0, 1}});
}

}  // namespace

void addSkillsOfH048(SkillLibrary& library) {
  const int runtime = library.runtime;
  const int begin = library.cutintime, blows = begin + runtime;  // in ms: when the cut-in ends, when the blows begin

  auto& a1 = library.skill("SK_H048_A1").action("main", 1433 + runtime);
  a1.at(0, [](ActionEnv& env) { attackTarget(env, "skill1", -0.7); });
  a1.at(267 + runtime, [](ActionEnv& env) { strike(env, env.target(), {{0, 0.2}, {300, 0.3}, {633, 0.5}}); });

  // Returns the action, so that the full card can append steps while the plain form takes it as it
  // is.
  auto addSecondCard = [&](const char* name) -> BattleSkillAction& {
    auto& card = library.skill(name).action("main", 1900 + runtime);
    return card.at(0, [](ActionEnv& env) { attackTarget(env, "skill2", -0.65); }).at(633 + runtime, hammerSevenTimes);
  };
  addSecondCard("SK_H048_A2").at(633 + runtime, gainRage<100>).at(633 + runtime, temperFront);

  auto addThirdCard = [&](const char* name) -> BattleSkillAction& {
    auto& card = library.skill(name).action("main", 2966 + runtime);
    return card.at(0, [](ActionEnv& env) { attackTarget(env, "skill3", -0.8); }).at(133 + runtime, hammerEightTimes);
  };
  auto& a3 = addThirdCard("SK_H048_A3");
  // The hero is hardened in any case; only the burning depends on the roll.
  a3.at(133 + runtime, [](ActionEnv& env) {
    hardenOwner(env);
    if (affects(env, env.target(), 0.2)) applyBuffBurning(env, env.target());
  });
  a3.at(1033 + runtime, [](ActionEnv& env) { env.yellowFire(env.target(), 1800); });

  // The opening step is a parameter because the plain form already strikes in it. The fire shows
  // at 933, which is 234 ms before the anvil is struck at 1167.
  auto addFurnace = [&](SkillPrototype& skill, SkillStep open) -> BattleSkillAction& {
    auto& furnace = skill.action("main", 1933 + blows).cutIn("3#SK_H048_A4").at(begin, open);
    return furnace.at(933 + blows, [](ActionEnv& env) { yellowFire(env, targetColumn(env), 1500); });
  };
  constexpr SkillStep kApproach = [](ActionEnv& env) { attackColumn(env, "skill4", -0.8); };
  for (const char* name : {"SK_H048_A4", "SK_H048_A4_Debut"})
    addFurnace(library.skill(name).setting("shieldFactor1", 1.2).setting("shieldFactor2", 0), kApproach)
        .at(1167 + blows, strikeAnvil<forgeHeavyShield>);
  // No shield factors are set here, since `forgeWarmShield` uses the heat as it is.
  for (const char* name : {"SK_H048_A4_Awaken", "SK_H048_A4_AwakenDebut"})
    addFurnace(library.skill(name), kApproach).at(1167 + blows, strikeAnvil<forgeWarmShield>);

  // ---- the plainer forms, for enemies in the campaign

  auto& zero1 = library.skill("SK_H048_A1_ZERO").action("main", 1433 + runtime);
  // The blow falls at 0, without waiting for `runtime`, though the action lasts as long as that of
  // the full card.
  zero1.at(0, [](ActionEnv& env) { strikeOnTheWay(env, "skill1", -0.7); });
  addSecondCard("SK_H048_A2_ZERO");
  addThirdCard("SK_H048_A3_ZERO").at(1033 + runtime, [](ActionEnv& env) { env.yellowFire(env.target(), 1267); });
  // There is no anvil step here, so this form neither burns nor shields, and its only damage falls
  // at `begin`.
  addFurnace(library.skill("SK_H048_A4_ZERO"), [](ActionEnv& env) { strikeOnTheWay(env, "skill4", -0.8); });
}
