/*
 * Builds the skills of a hero who strengthens himself at the cost of his targets. The thefts all
 * go through one function, which raises two of the hero's rates and lowers those of the loser by
 * equal amounts; its callers choose whose rates are the measure, who loses and for how long. The
 * regular skills take their times from the library, while the forms for one map have fixed times,
 * and some of these pass the chosen column from one step to the next in the action's locals.
 */
#include <algorithm>

#include "skills/SkillKit.h"

// The hero takes health and rage from enemies, and a share of their rates for damage dealt and avoided. On map M16, the
// skills have forms of their own.
namespace {

// These lists are shared by the full skills and their plainer forms, so a change reaches both. In
// each of them the shares add up to 1.
const std::initializer_list<Hit> kSips = {{0, 0.2}, {433, 0.1}, {800, 0.7}};
const std::initializer_list<Hit> kDraughts = {{0, 0.1}, {300, 0.1}, {567, 0.2}, {800, 0.2}, {1200, 0.4}};
const std::initializer_list<Hit> kSoulBlows = {{0, 0.25}, {133, 0.25}, {267, 0.25}, {400, 0.25}};

// Sets neither group nor limit, so nothing here makes a new buff replace an earlier one.
BuffConfig absorbing(double share) {
  return {.display = "Absorption",
          .duration = kLongBuffMs,
          .tags = {"BUFF", "ATKUP"},
          .effects = {raises(kAttrAbsorption, share)}};
}

void sipLife(ActionEnv& env) {
  env.applyRP(env.actor(), 100);
  // Given before the strike, which loads no values ahead of it, so the buff is already in place
  // for these hits.
  env.applyBuff(env.actor(), absorbing(0.15 * halfStrengthOf(env)));
  strike(env, env.target(), kSips);
}

void drainRage(ActionEnv& env) {
  // Loaded before the buff is handed out, so the strike reckons with the hero's earlier values.
  const UnitValues hero = env.loadUnit(env.actor());
  env.applyRP(env.actor(), 200);
  // The target's loss of rage and the hero's gain need no test. Only the buff below depends on
  // one, and a single test against the enemy target decides it for the whole sect.
  env.applyRPDown(env.target(), 200);
  if (affects(env, env.target(), 0.2))
    applyToAll(env, env.friendUnits() & env.underSect("SECT6"), absorbing(0.2 * strengthOf(env)));
  strike(env, hero, env.target(), kDraughts);
}

// ---- the theft of rates

struct Theft {
  // The part of each measured rate that changes hands, before it is scaled by the hero's strength.
  double share;
  int ms;  // 0: for good
  Names gainDisplay = {"HurtRateUp", "UnHurtRateUp"}, lossDisplay = {"HurtRateDown", "UnHurtRateDown"};
};

// The hero gains a share of the rates in `measure`, and the loser loses as much.
void stealRates(ActionEnv& env, const Theft& theft, const UnitValues& measure, BattleFighter& loser) {
  // With a rate of 0.4, a share of 0.05 and halfStrengthOf(env) at 1, the hero gains 0.02 and the
  // loser loses 0.02. Both amounts are settled before either buff is applied, so the first buff
  // can't change the second.
  const double hurt = measure[kAttrHurtrate] * theft.share * halfStrengthOf(env);
  const double unhurt = measure[kAttrUnhurtrate] * theft.share * halfStrengthOf(env);
  env.applyBuff(env.actor(), {.display = theft.gainDisplay,
                              .duration = theft.ms,
                              .tags = {"BUFF", "ATKUP", "DEFUP", "UNDEFINED"},
                              .effects = {raises(kAttrHurtrate, hurt), raises(kAttrUnhurtrate, unhurt)}});
  env.applyBuff(loser, {.display = theft.lossDisplay,
                        .duration = theft.ms,
                        .tags = {"DEBUFF", "ATKDOWN", "DEFDOWN", "UNDEFINED"},
                        .effects = {lowers(kAttrHurtrate, hurt), lowers(kAttrUnhurtrate, unhurt)}});
}

void reachForSoul(ActionEnv& env) {
  performAt(env, env.target(), "skill5", -0.8);
  // Both roles go to the main target, in the awakened forms too, although those strike its whole
  // column.
  env.assignRoles(env.target(), "target1");
  env.assignRoles(env.target(), "target2");
}

void stealAndStrike(ActionEnv& env, BattleFighter& unit) {
  // Here each unit's own rates are the measure, and the theft lasts for good. It comes before the
  // strike, so the blows already profit from it, and in a column the hero strikes each further
  // unit with what he took from the ones before.
  stealRates(env, {.share = 0.05, .ms = 0}, env.loadUnit(unit), unit);
  strike(env, unit, kSoulBlows);
}

// This buff lacks the tag "BURNING", so skills that count burning buffs leave it out.
void burnSoul(ActionEnv& env, BattleFighter& unit) {
  const double atk = env.actor().getAttributes()[kAttrAtk];
  // With 1000 attack, a unit with 100000 full health burns for 1000 + 500 = 1500 at each interval.
  // At 400000 it would be 4500, so the cap of three times the attack holds it at 3000.
  const double damage = std::min(unit.getHealth().getMaxHp() * 0.01 + atk * 0.5, atk * 3);
  env.applyBuff(unit, {.duration = 24000,
                       .tags = {"DEBUFF", "UNEFFECTRATEDOWN", "DOT"},
                       .effects = {periodHPDamage(kBEBurning, damage, {.interval = 2000})}});
  // The chance is reckoned against the main target even when another unit of its column is burnt,
  // but each unit gets its own test.
  if (env.probTest(env.evalProbValue2(env.actor(), env.target(), 0.15)))
    env.applyBuff(unit, {.display = "SoulFreeze", .duration = 24000, .tags = {"CONTROL"}, .effects = {freeze(0)}});
}

// ---- on map M16; the main target's rates are the measure for the whole column

constexpr int kGlideMs = 200;

// Has no test of its own, so each unit it is called for is slowed.
void stopRage(ActionEnv& env, BattleFighter& unit) {
  env.applyBuff(unit, {.display = "RPSpeedDown",
                       .duration = 15000,
                       .tags = {"DEBUFF", "DEFDOWN"},
                       .effects = {lowers(kAttrRprecvrate, halfStrengthOf(env))}});
}

void robColumn(ActionEnv& env) {
  // Loaded once, before the loop. The thefts lower the main target's rates as well, so loading
  // them again for each unit would make the later thefts smaller.
  const UnitValues measure = env.loadUnit(env.target());
  for (BattleFighter& unit : targetColumn(env)) {
    stealRates(env, {.share = 0.1, .ms = kLongBuffMs}, measure, unit);
    stopRage(env, unit);
    strike(env, unit, kSoulBlows);
  }
}

// Kept in the action's locals to carry the column from doomColumn to harrowTheDoomed, which runs
// 500 ms later and so deals with the same units even if the column has changed. The struct only
// points to the fighters and doesn't own them.
struct Doomed {
  std::array<BattleFighter*, 4> column;  // null after the last
};

void doomColumn(ActionEnv& env) {
  attackColumn(env, "skill4", -0.6, kGlideMs);
  size_t count = 0;
  // at() checks the index, so a fifth unit would throw instead of writing past the array.
  for (BattleFighter& unit : targetColumn(env)) env.locals<Doomed>().column.at(count++) = &unit;
}

// The main target loses rates once for each unit in its column.
void harrowTheDoomed(ActionEnv& env) {
  const UnitValues measure = env.loadUnit(env.target());
  // A column of four fills the array and has no null, so the loop then ends with the array itself.
  for (BattleFighter* unit : env.locals<Doomed>().column) {
    if (!unit) break;
    // The measure stays fixed, so each pass takes the same amount. With a rate of 0.2, a column of
    // three and halfStrengthOf(env) at 1, the main target loses 0.02 three times, 0.06 in all, and
    // the hero gains as much.
    stealRates(env, {0.1, kLongBuffMs, "AtkUp", "AtkDown"}, measure, env.target());
    stopRage(env, *unit);
    // The first hit has a share of 0 and brings none of the damage. The next twelve bring 0.05
    // each, and the last one 0.4, which makes 1.
    strike(env, *unit,
           {{0, 0},
            {367, 0.05},
            {533, 0.05},
            {733, 0.05},
            {967, 0.05},
            {1300, 0.05},
            {1500, 0.05},
            {1733, 0.05},
            {2233, 0.05},
            {2533, 0.05},
            {2767, 0.05},
            {3033, 0.05},
            {3567, 0.05},
            {3767, 0.4}});
  }
}

constexpr int kWholeBattleMs = 1000000;

void becomeDeathless(ActionEnv& env) {
  env.applyBuff(env.actor(), {.duration = kWholeBattleMs, .effects = {neverDie(99999)}});
}

void greetOldFoe(ActionEnv& env) {
  // Whether a unit marked "H001" is among the enemies chooses the line that is spoken, and without
  // one the hero gets no buff.
  const bool isThere = !(env.enemyUnits() & env.marked("H001")).empty();
  env.speak(env.actor(), isThere ? "SK_Bub_M16P06S2" : "SK_Bub_M16P06S1", 2500, 3000);
  if (!isThere) return;
  const double boost = 0.1 * strengthOf(env);
  env.applyBuff(env.actor(), {.display = "AtkUp",
                              .duration = kWholeBattleMs,
                              .tags = {"BUFF", "ATKUP", "DEFUP", "UNDEFINED"},
                              .effects = {raises(kAttrAtkrate, boost), raises(kAttrDefrate, boost)}});
}

// The times of these skills don't depend on `runtime`.
void addFormsOfLastMap(SkillLibrary& library) {
  auto& a5 = library.skill("SK_H228_A5").action("main", 4000).cutIn("1#SK_H228_A5");
  // The last soul blow lands at 2467 + 400 = 2867 ms, well within the 4000 ms of the action.
  a5.at(1000, [](ActionEnv& env) { attackColumn(env, "skill5", -0.6, kGlideMs); }).at(2467, robColumn);

  auto& a6 = library.skill("SK_H228_A6").action("main", 2233);
  a6.at(0, [](ActionEnv& env) { attackTarget(env, "uniqueskill1", -1, kGlideMs); });
  a6.at(833, [](ActionEnv& env) {
    strike(env, env.target(), {{0, 0.1}, {500, 0.1}, {633, 0.1}, {733, 0.2}, {933, 0.5}});
  });

  auto& a7 = library.skill("SK_H228_A7").action("main", 1900);
  a7.at(0, [](ActionEnv& env) { attackTarget(env, "uniqueskill3", -0.8, kGlideMs); });
  a7.at(1000, [](ActionEnv& env) { strike(env, env.target(), {{0, 0.1}, {333, 0.1}, {567, 0.8}}); });

  auto& a8 = library.skill("SK_H228_A8").action("main", 6333).cutIn("1#SK_H228_A8");
  a8.at(0, [](ActionEnv& env) { attackTarget(env, "uniqueskill4", -0.18, 100); });
  a8.at(2267, [](ActionEnv& env) {
    strike(env, env.target(),
           {{0, 0.1}, {333, 0.1}, {633, 0.1}, {933, 0.1}, {1267, 0.1}, {2267, 0.1}, {2667, 0.1}, {3333, 0.3}});
  });

  auto& a9 = library.skill("SK_H228_A9").action("main", 1900);
  a9.at(0, [](ActionEnv& env) { attackTarget(env, "uniqueskill2", -0.18, kGlideMs); });
  a9.at(333, [](ActionEnv& env) { strike(env, env.target(), {{0, 1}}); });

  // Adds two actions to one skill: "enter" runs once its trigger fires, apart from the timeline of
  // "main". In "main", doomColumn has to come first, as it fills the locals that harrowTheDoomed
  // reads. The last hit lands at begin + 500 + 3767, which is 333 ms before the end.
  auto addHarrowing = [&](const char* name, SkillStep enter, int begin) {
    SkillPrototype& skill = library.skill(name);
    skill.action("enter").triggeredBy(SkillTrigger::kSelfEnter).at(0, enter);
    skill.action("main", begin + 4600).cutIn("1#SK_H228_A4").at(begin, doomColumn).at(begin + 500, harrowTheDoomed);
  };
  addHarrowing("M16P01_H228_A4", becomeDeathless, 2000);
  addHarrowing("M16P06_H228_A4", greetOldFoe, 1000);
}

}  // namespace

void addSkillsOfH228(SkillLibrary& library) {
  const int runtime = library.runtime;
  const int begin = library.cutintime, blows = begin + runtime;  // in ms: when the cut-in ends, when the blows begin

  // These steps are named because the full and the plainer forms both use them, with slightly
  // different times.
  constexpr SkillStep kStepUp = [](ActionEnv& env) { attackTarget(env, "skill1", -0.8); };
  constexpr SkillStep kTouch = [](ActionEnv& env) { strike(env, env.target(), {{0, 0.4}, {433, 0.6}}); };
  constexpr SkillStep kStepClose = [](ActionEnv& env) { attackTarget(env, "skill2", -0.4); };
  library.skill("SK_H228_A1").action("main", 1267 + runtime).at(0, kStepUp).at(200 + runtime, kTouch);
  library.skill("SK_H228_A2").action("main", 2000 + runtime).at(0, kStepClose).at(133 + runtime, sipLife);

  auto& a3 = library.skill("SK_H228_A3").action("main", 2333 + runtime);
  a3.at(0, [](ActionEnv& env) { attackTarget(env, "skill3", -1.1); }).at(400 + runtime, drainRage);

  auto addUnique = [&](const char* name) -> BattleSkillAction& {
    return library.skill(name).action("main", 1500 + blows).cutIn("1#SK_H228_A4").at(begin, reachForSoul);
  };
  for (const char* name : {"SK_H228_A4", "SK_H228_A4_Debut"}) {
    auto& a4 = addUnique(name);
    a4.at(900 + blows, [](ActionEnv& env) { stealAndStrike(env, env.target()); });
    // The soul blows end at 900 + 400 = 1300 ms after `blows`, so the burning starts once they
    // have landed.
    a4.at(1367 + blows, [](ActionEnv& env) { burnSoul(env, env.target()); });
  }
  for (const char* name : {"SK_H228_A4_Awaken", "SK_H228_A4_AwakenDebut"}) {
    auto& awakened = addUnique(name);
    awakened.at(900 + blows, [](ActionEnv& env) {
      for (BattleFighter& unit : targetColumn(env)) stealAndStrike(env, unit);
    });
    // The column is asked for again here, so the units to burn are those that are in it at this
    // moment.
    awakened.at(1367 + blows, [](ActionEnv& env) {
      for (BattleFighter& unit : targetColumn(env)) burnSoul(env, unit);
    });
  }

  // ---- the plainer forms, for regular attacks and for enemies in the campaign

  library.skill("SK_H228_A1_ZERO").action("main", 1167 + runtime).at(0, kStepUp).at(100 + runtime, kTouch);

  auto& zero2 = library.skill("SK_H228_A2_ZERO").action("main", 1900 + runtime).at(0, kStepClose);
  zero2.at(33 + runtime, [](ActionEnv& env) { strike(env, env.target(), kSips); });

  auto& zero3 = library.skill("SK_H228_A3_ZERO").action("main", 2233 + runtime);
  zero3.at(0, [](ActionEnv& env) { attackTarget(env, "skill3", -1); });
  zero3.at(300 + runtime, [](ActionEnv& env) { strike(env, env.target(), kDraughts); });

  // Keeps the movement and the blows, but leaves out the theft and the burning.
  addUnique("SK_H228_A4_ZERO").at(900 + blows, [](ActionEnv& env) { strike(env, env.target(), kSoulBlows); });

  addFormsOfLastMap(library);
}
