/*
 * Registers a hero who picks a victim at the start of an action and strikes it later.
 * slipBehindFront and reachLastRow store the chosen unit in Quarry, and stabQuarry and
 * sweepLastRow ask livingQuarry for it, so they strike nothing if it has died in between. Poison
 * links the cards: the second may poison its target, and the sweep hits poisoned units harder.
 * addSweep gives the forms of the unique skill one timeline, into which the approach and the sweep
 * are passed.
 */
#include "skills/SkillKit.h"

// Strikes behind the front with a poisoned blade. The unique skill sweeps the last row, and each kill brings rage.
namespace {

struct Quarry {
  BattleFighter* unit;  // null when nobody was left
};

// Null stands for both cases, nobody chosen and chosen but dead by now, so callers need a single
// check.
BattleFighter* livingQuarry(ActionEnv& env) {
  BattleFighter* unit = env.locals<Quarry>().unit;
  return unit && !(env.isAlive() & env.oneself(*unit)).empty() ? unit : nullptr;
}

// The lower the target's column is on the screen, the nearer the hero stands to it.
void lunge(ActionEnv& env, double dx) { attackTarget(env, "skill1", dx + 0.25 * (env.target().getColumn() - 2)); }

void stingAndPoison(ActionEnv& env) {
  strike(env, env.target(), {{0, 1}});
  env.applyRP(env.actor(), 100);
  addBuffBleeding(env, env.target());
  if (affects(env, env.target(), 0.2)) applyBuffPoison(env, env.target());
}

// ---- the third card

const std::initializer_list<Hit> kStabs = {{0, 0.15}, {500, 0.15}, {900, 0.15}, {1200, 0.55}};

// Goes to the unit behind the front that stands nearest to the target. If two are equally near, the first one counts.
void slipBehindFront(ActionEnv& env) {
  // Stays the target itself if the back row is empty.
  BattleFighter* nearest = &env.target();
  int least = 999;
  for (BattleFighter& unit : env.enemyUnits() & env.backRow()) {
    const int rows = unit.getRow() - env.target().getRow(), columns = unit.getColumn() - env.target().getColumn();
    // The square is enough for comparing. One row and two columns apart gives 1 + 4 = 5, far below
    // the starting 999, and a target already in the back row has 0 and is kept.
    const int distance = rows * rows + columns * columns;
    if (distance >= least) continue;
    nearest = &unit;
    least = distance;
  }
  // stabQuarry reads this later, while takeCardBack goes by the role set below.
  env.locals<Quarry>().unit = nearest;
  env.assignRoles(*nearest, "target");
  performAt(env, *nearest, "skill3", -0.85);
}

void teachSectToSlay(ActionEnv& env) {
  // The threshold has a group with limit 1, so playing the card again doesn't add to it; the
  // factor has no group and can add up. Both are given even if the quarry has died.
  for (BattleFighter& unit : env.friendUnits() & env.underSect("SECT2")) {
    env.applyBuff(
        unit,
        {.duration = 9999999, .group = "SLAYTHRESHOLD", .limit = 1, .effects = {raises(kAttrSlaythreshold, 0.3)}});
    env.applyBuff(unit, {.display = "AtkUp",
                         .duration = kLongBuffMs,
                         .tags = {"BUFF", "ATKUP"},
                         .effects = {raises(kAttrSlayfactor, 0.2 * strengthOf(env))}});
  }
}

void stabQuarry(ActionEnv& env) {
  BattleFighter* quarry = livingQuarry(env);
  if (!quarry) return;
  strike(env, *quarry, kStabs);
  addBuffBleeding(env, *quarry);
}

void takeCardBack(ActionEnv& env) {
  if (!affects(env, env.target(), 0.2)) return;
  // Looks up the card by the id of the running skill; without a prototype nothing is given back.
  if (const SkillCard* card = env.getSkillCardPrototype(env.actor(), env.getSkill().getId()))
    env.renewSkillCard(env.actor(), *card);
}

// ---- the unique skill

Units lastEnemyRow(const ActionEnv& env) { return env.enemyUnits() & env.lastNonEmptyRow(); }

void reachLastRow(ActionEnv& env, double dx, double y) {
  // Stores null too when no enemy is left, which makes the sweep stop later.
  const BattleFighter* first = env.locals<Quarry>().unit = lastEnemyRow(env).first();
  if (!first) return;
  env.assignRoles(lastEnemyRow(env), "target");
  // The factor {1, 0} keeps the unit's x and drops its y, so the height comes from the argument
  // alone. A unit at (2, 5) with dx -0.4 and y 3.2 gives (1.6, 3.2).
  env.performSkill(env.unitPos(*first) * std::array{1.0, 0.0} + std::array{dx, y}, "skill4");
}

// Returns false and does nothing if the first unit of the row has died meanwhile.
bool sweepLastRow(ActionEnv& env) {
  if (!livingQuarry(env)) return false;
  const UnitValues hero = env.loadUnit(env.actor());
  for (BattleFighter& unit : lastEnemyRow(env)) {
    Damage damage = env.evalDamage(hero, env.loadUnit(unit));
    // Poison that was there before raises the blow, say from 1000 to 1100. A unit without it is
    // poisoned now, but this blow stays at 1000.
    if (env.hasBuff(unit, "POISON"))
      damage.val *= 1.1;
    else
      applyBuffPoison(env, unit);
    // Rage is paid per unit, so two kills in one sweep bring 600.
    if (env.applyHPDamage(unit, damage).deadly) env.applyRP(env.actor(), 300);
    addBuffBleeding(env, unit);
  }
  return true;
}

void sweepAndSicken(ActionEnv& env) {
  if (!sweepLastRow(env)) return;
  // The group also serves as a tag, and limit 1 keeps a later sweep from deepening the loss.
  auto sicken = [&](BattleFighter& unit, Name display, Name group, Attribute rate) {
    env.applyBuff(unit, {.display = display,
                         .duration = kLongBuffMs,
                         .group = group,
                         .limit = 1,
                         .tags = {"DEBUFF", "DEFDOWN", group},
                         .effects = {lowers(rate, 0.1 * strengthOf(env))}});
  };
  for (BattleFighter& unit : env.enemyUnits()) {
    sicken(unit, "HurtRateDown", "HURTRATEDOWNA", kAttrHurtrate);
    sicken(unit, "UnHurtRateDown", "UNHURTRATEDOWNA", kAttrUnhurtrate);
  }
}

}  // namespace

void addSkillsOfH053(SkillLibrary& library) {
  const int runtime = library.runtime;
  const int begin = library.cutintime, blows = begin + runtime;  // in ms: when the cut-in ends, when the blows begin

  auto& a1 = library.skill("SK_H053_A1").action("main", 1333 + runtime);
  a1.at(0, [](ActionEnv& env) { lunge(env, -0.85); });
  a1.at(467 + runtime, [](ActionEnv& env) {
    strike(env, env.target(), {{0, 0.3}, {233, 0.7}});
    addBuffBleeding(env, env.target());
  });

  auto& a2 = library.skill("SK_H053_A2").action("main", 1600 + runtime);
  a2.at(0, [](ActionEnv& env) { attackTarget(env, "skill2", -1); }).at(833 + runtime, stingAndPoison);

  auto& a3 = library.skill("SK_H053_A3").action("main", 1866 + runtime).at(0, slipBehindFront);
  // The last stab lands at 200 + 1200 = 1400, so the roll for the card comes 100 ms after it.
  a3.at(200 + runtime, teachSectToSlay).at(200 + runtime, stabQuarry).at(1500 + runtime, takeCardBack);

  auto addSweep = [&](const char* name, SkillStep approach, SkillStep sweep) {
    library.skill(name).action("main", 1666 + blows).cutIn("1#SK_H053_A4").at(begin, approach).at(833 + blows, sweep);
  };
  constexpr SkillStep kFromNear = [](ActionEnv& env) { reachLastRow(env, -0.4, 3.2); };
  constexpr SkillStep kFromAfar = [](ActionEnv& env) { reachLastRow(env, -0.7, 3); };
  // Drops the bool, which only sweepAndSicken needs.
  constexpr SkillStep kSweep = [](ActionEnv& env) { sweepLastRow(env); };
  addSweep("SK_H053_A4", kFromNear, kSweep);
  addSweep("SK_H053_A4_Awaken", kFromNear, sweepAndSicken);
  addSweep("SK_H053_A4_Debut", kFromAfar, kSweep);
  addSweep("SK_H053_A4_AwakenDebut", kFromNear, sweepAndSicken);

  // ---- the plainer forms, for regular attacks and for enemies in the campaign

  auto& zero1 = library.skill("SK_H053_A1_ZERO").action("main", 1333 + runtime);
  zero1.at(0, [](ActionEnv& env) { lunge(env, -0.7); });
  zero1.at(runtime, [](ActionEnv& env) { strike(env, env.target(), {{0, 0.3}, {233, 0.7}}); });

  auto& zero2 = library.skill("SK_H053_A2_ZERO").action("main", 1600 + runtime);
  zero2.at(0, [](ActionEnv& env) { attackTarget(env, "skill1", -0.7); });
  zero2.at(833 + runtime, [](ActionEnv& env) { strike(env, env.target(), {{0, 1}}); });

  auto& zero3 = library.skill("SK_H053_A3_ZERO").action("main", 1866 + runtime);
  zero3.at(0, [](ActionEnv& env) {
    // The role moves to whoever stands behind the target, so the approach and the stabs both go
    // there. No Quarry is stored here.
    env.assignRoles(env.enemyUnits() & env.backOf(env.target()), "target");
    attackTarget(env, "skill1", -1);
  });
  zero3.at(runtime, [](ActionEnv& env) { strike(env, env.target(), kStabs); });

  addSweep("SK_H053_A4_ZERO", kFromAfar, kSweep);
}
