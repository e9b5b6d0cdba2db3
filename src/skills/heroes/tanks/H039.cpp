/*
 * Combines single blows, a piercing card and a charge whose damage becomes a shield. The charge
 * takes three steps: set the roles, work out the damage and store it in the locals, then build the
 * shield from it while the blows are still on their way. The card and the debut depend on whether
 * the hero's values are read before or after a buff. The passive skill works out everybody's block
 * rate again at the end of a round, since it follows from their critical rates.
 */
#include "skills/SkillKit.h"

// Pierces a column and turns the damage into shields, which are ten times as large after a critical hit.
namespace {

// The factor in the data is negative. So friends block more, the less often they hit critically.
void drillBlocking(ActionEnv& env) {
  for (BattleFighter& unit : env.friendUnits()) {
    // With a factor of -0.2 and a critical rate of 0.3, the rise is -0.2 * -0.7 = 0.14. At a
    // critical rate of 1 it is zero.
    const double block = env.setting("PassiveFactor") * (unit.getAttributes()[kAttrCritrate] - 1);
    // Applied again at every round's end, so the group with its limit of 1 is needed to keep the
    // rises from adding up.
    env.applyBuff(unit, {.times = endRounds(99),
                         .group = "H039PBLOCKRATEUP",
                         .limit = 1,
                         .tags = {"BUFF", "BLOCKRATEUP", "H039PBLOCKRATEUP"},
                         .effects = {raises(kAttrBlockrate, block)}});
  }
}

void thrustThrice(ActionEnv& env) { strike(env, env.target(), {{0, 0.25}, {333, 0.25}, {867, 0.5}}); }

void aimAndPierce(ActionEnv& env) {
  // Has to come before loadUnit below, so that the higher critical rate already counts for this
  // very blow.
  env.applyBuff(env.actor(), {.display = "CritRateUp",
                              .times = endRounds(3),
                              .group = "H039CRITUP",
                              .limit = 1,
                              .tags = {"BUFF", "CRITRATEUP", "H039CRITUP"},
                              .effects = {raises(kAttrCritrate, 0.2 * strengthOf(env))}});
  const UnitValues hero = env.loadUnit(env.actor());
  const Units column = targetColumn(env);
  for (BattleFighter& unit : column) strike(env, hero, unit, {{0, 0.25}, {1000, 0.75}}, shareInColumn(column, unit));
}

// ---- the unique skill

struct Charge {
  double damage;  // as it was worked out; the blows land after the shields are up
  // A single critical hit in the column is enough to set it, and it then holds for the whole sum.
  bool wasCritical;
};

void lineUpCharge(ActionEnv& env) {
  env.assignRoles(targetColumn(env) & env.frontRow(), "target1");
  env.assignRoles(targetColumn(env) & env.backRow(), "target2");
  env.performSkill(onTargetLine(env, 0), "skill4");
}

// Only settles the damage at 100 ms. The blows follow about two seconds later, with the front row
// struck some 66 ms before the one behind.
void chargeColumn(ActionEnv& env) {
  const UnitValues hero = env.loadUnit(env.actor());
  const Units column = targetColumn(env);
  Charge& charge = env.locals<Charge>();
  for (BattleFighter& unit : column) {
    const Damage damage = env.evalDamage(hero, env.loadUnit(unit)) * shareInColumn(column, unit);
    // Taken after the split, so the sum does not grow just because more units stand in the column.
    charge.damage += damage.val;
    charge.wasCritical |= damage.crit;
    const int first = unit.getRow() == 1 ? 1967 : 2033, second = unit.getRow() == 1 ? 2100 : 2167;
    env.applyHPMultiDamage(unit, damage, {{first, 0.3}, {second, 0.7}});
  }
}

// If the hero stands in the front row, the units behind get the shield, too.
void raiseBulwark(ActionEnv& env) {
  BattleFighter& hero = env.actor();
  const Charge& charge = env.locals<Charge>();
  // With a strength of 1, a sum of 800 makes a shield of 400, or 4000 if any of the hits was
  // critical, also those parts that were not.
  const double value = charge.damage * (charge.wasCritical ? 5 : 0.5) * strengthOf(env);
  // From the back row the hero covers nobody but himself. The shield is worked out for each
  // receiver, not for the hero.
  for (BattleFighter& unit : env.friendUnits() & (hero.getRow() == 1 ? env.colOf(hero) : env.oneself(hero)))
    env.applyBuff(unit, {.display = "Shield",
                         .times = endCombos(1, BuffTimingFilter::rivalSide(hero.getSide())),
                         .group = "H039SHIELD",
                         .limit = 1,
                         .tags = {"BUFF", "SHIELD", "H039SHIELD"},
                         .effects = {evalShieldValue(unit, value)}});
}

// ---- the debut

const std::initializer_list<Hit> kBashes = {{0, 0.2}, {867, 0.2}, {1600, 0.2}, {2733, 0.4}};

void bashBehindShield(ActionEnv& env) {
  BattleFighter& hero = env.actor();
  // Worked out before the shield is given, so the shield can enter only through the addition
  // below.
  Damage damage = env.evalDamage(env.loadUnit(hero), env.loadUnit(env.target()));
  env.applyBuff(hero, {.display = "Shield",
                       .times = endRounds(2),
                       .tags = {"SHIELD"},
                       .effects = {evalShieldValue(hero, 4 * hero.getAttributes()[kAttrDef])}});
  // Reads the shield as it is now, the new one included. With 1000 damage, a shield of 2000 and a
  // rate of 0.1, the blow rises to 1200.
  if (env.hasBuff(hero, "H025P"))
    damage.val += hero.getHealth().getShield() * hero.getAttributes()[kAttrShieldhurtrate];
  env.applyHPMultiDamage(env.target(), damage, kBashes);
}

void knockOutRage(ActionEnv& env) {
  BattleFighter& target = env.target();
  env.applyRPDown(target, 350);
  // The two cuts come to 500 against a burning target.
  if (env.hasBuff(target, "BURNING")) env.applyRPDown(target, 150);
  // Must follow both cuts, as the daze has a chance only when they have emptied the rage.
  if (target.getRage().getRp() == 0 && affects(env, target, 0.2)) applyBuffDaze(env, target);
  // Comes last, so a fire lit here does not cause the extra cut in the same call.
  if (env.probTest(0.03)) applyBuffBurning(env, target);
}

}  // namespace

void addSkillsOfH039(SkillLibrary& library) {
  const int runtime = library.runtime;
  const int begin = library.cutintime, blows = begin + runtime;  // in ms: when the cut-in ends, when the blows begin

  // Two actions with the same step: the first covers the time until a round has ended, the second
  // keeps up with changed critical rates.
  auto& passive = library.skill("SK_H039_Passive").setting("PassiveFactor", 0.2);
  passive.action("passive1").triggeredBy(SkillTrigger::kSelfEnter).at(0, drillBlocking);
  passive.action("passive2").triggeredBy(SkillTrigger::kRoundEnded).at(0, drillBlocking);

  auto& a1 = library.skill("SK_H039_A1").action("main", 1833 + runtime);
  a1.at(0, [](ActionEnv& env) { attackTarget(env, "skill1", -1.65); });
  a1.at(300 + runtime, [](ActionEnv& env) { strike(env, env.target(), {{0, 0.4}, {1000, 0.6}}); });

  // Returns the action with only the approach in it, so that each form adds its own steps: the
  // full card rage and thrusts, the plain one just the thrusts.
  auto addSecondCard = [&](const char* name) -> BattleSkillAction& {
    auto& card = library.skill(name).action("main", 1534 + runtime);
    return card.at(0, [](ActionEnv& env) { attackTarget(env, "skill2", -0.55); });
  };
  addSecondCard("SK_H039_A2").at(66 + runtime, gainRage<100>).at(66 + runtime, thrustThrice);

  auto& a3 = library.skill("SK_H039_A3").action("main", 2100 + runtime);
  a3.at(0, [](ActionEnv& env) {
    env.assignRoles(targetColumn(env), "target");
    env.performSkill(onTargetLine(env, -0.65), "skill3");
  });
  a3.at(300 + runtime, aimAndPierce).at(1800 + runtime, gainRage<100>);

  auto& a4 = library.skill("SK_H039_A4").action("main", 3000 + blows).cutIn("1#SK_H039_A4");
  // The order is fixed: raiseBulwark reads what chargeColumn has stored, and would build its
  // shield from nothing if it ran first.
  a4.at(begin, lineUpCharge).at(100 + blows, chargeColumn).at(567 + blows, raiseBulwark);

  for (const char* name : {"SK_H039_A4_Debut", "SK_H039_A4_AwakenDebut"}) {
    auto& debut = library.skill(name).action("main", 3833 + blows).cutIn("1#SK_H025_A4");
    debut.at(begin, [](ActionEnv& env) { attackTarget(env, "skill4", -0.63); });
    // The last bash lands at 733 + 2733 = 3466, so the rage is knocked out 14 ms after it.
    debut.at(733 + blows, bashBehindShield).at(3480 + blows, knockOutRage);
  }

  // ---- the plainer forms, for regular attacks and for enemies in the campaign

  auto& zero1 = library.skill("SK_H039_A1_ZERO").action("main", 1200 + runtime);
  zero1.at(0, [](ActionEnv& env) { attackTarget(env, "skill1", -0.55); });
  zero1.at(133 + runtime, [](ActionEnv& env) { strike(env, env.target(), {{0, 0.25}, {233, 0.25}, {567, 0.5}}); });

  addSecondCard("SK_H039_A2_ZERO").at(66 + runtime, thrustThrice);

  auto& zero3 = library.skill("SK_H039_A3_ZERO").action("main", 2600 + runtime);
  zero3.at(0, [](ActionEnv& env) { attackTarget(env, "skill3", -0.7); });
  zero3.at(267 + runtime, [](ActionEnv& env) {
    strike(env, env.target(), {{0, 0.1}, {433, 0.2}, {1000, 0.3}, {1600, 0.4}});
  });

  auto& zero4 = library.skill("SK_H039_A4_ZERO").action("main", 3833 + blows).cutIn("1#SK_H039_A4");
  zero4.at(begin, [](ActionEnv& env) { attackTarget(env, "skill4", -0.63, 200); });
  // Shares the rhythm of the debut, but brings no shield, no loss of rage and no daze.
  zero4.at(733 + blows, [](ActionEnv& env) { strike(env, env.target(), kBashes); });
}
