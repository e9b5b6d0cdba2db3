/*
 * Registers the skills of H015 as actions made of timed steps, with a few shared blows used by
 * both the full and the plainer forms. The unique skill first plans its round, storing which enemy
 * stands at each station, and then runs one cut for each station from that plan. The plainer
 * unique skill stores a choice of row in the same way and reads it again when the blows land. Both
 * pass this through env.locals, so the planning step has to come first.
 */
#include "skills/SkillKit.h"

// Strengthens the hero's side. The unique skill cuts the enemies one by one and finishes all cuts at once.
namespace {

void cut(ActionEnv& env) { strike(env, env.target(), {{0, 0.4}, {1000, 0.6}}); }

void sweepFloor(ActionEnv& env) {
  strike(env, env.target(), {{0, 0.1}, {333, 0.1}, {800, 0.1}, {933, 0.1}, {1100, 0.1}, {1200, 0.5}});
}

// The defender's values are passed in separately from the unit, so that a caller can load them
// before it puts a debuff on the unit.
void sweep(ActionEnv& env, const UnitValues& hero, const UnitValues& defender, BattleFighter& unit) {
  env.applyHPMultiDamage(unit, env.evalDamage(hero, defender),
                         {{0, 0.2}, {300, 0.2}, {600, 0.2}, {933, 0.2}, {1133, 0.2}});
}

// ---- the cuts of the unique skill; they reach only the enemy's first two rows

struct Station {
  // The time counts from the start of the round, not of the action.
  int row, column, ms;
  Name role;
};
// The index of a station ties together its target in Round, its cutAt step and its time. Keep the
// times rising, with the last equal to kLastCut.
constexpr Station kRound[] = {{2, 3, 700, "target1"},  {2, 1, 1133, "target2"}, {1, 3, 1600, "target3"},
                              {2, 2, 1967, "target4"}, {1, 1, 2367, "target5"}, {1, 2, 2700, "target6"}};
constexpr int kLastCut = 2700;
constexpr int kPauseAfterCutIn = 300;

struct Round {
  // An entry stays null if nobody stands at its station, which cutAt relies on.
  BattleFighter* targets[std::size(kRound)];
};

void planRound(ActionEnv& env) {
  for (BattleFighter& unit : env.enemyUnits())
    for (size_t i = 0; i < std::size(kRound); ++i) {
      // A unit has one place, so it matches one station at most. Units in other rows match none
      // and are not cut.
      if (unit.getRow() != kRound[i].row || unit.getColumn() != kRound[i].column) continue;
      env.locals<Round>().targets[i] = &unit;
      env.assignRoles(unit, kRound[i].role);
    }
  env.performSkill(env.fixedPos(0, 0, 2), "skill4");
  // Counts the uses of this skill, up to three. It has to be applied before the cuts, which take a
  // count of 1 as the first use.
  env.applyBuff(env.actor(), {.times = endRounds(99),
                              .group = "H015FIRSTULT",
                              .limit = 3,
                              .tags = {"H015FIRSTULT"},
                              .effects = {markEffect()}});
}

template <int kStation>
void cutAt(ActionEnv& env) {
  BattleFighter* unit = env.locals<Round>().targets[kStation];
  // Skips an empty station, and also a target that has left the enemy units since the round was
  // planned.
  if (!unit || (env.enemyUnits() & env.oneself(*unit)).empty()) return;
  // The second share waits for the moment of the last cut. The station at 700 ms deals 0.3 at once
  // and 0.7 after 2000 ms, while the one at 2700 ms has no wait and deals everything in one hit.
  if (const int wait = kLastCut - kRound[kStation].ms; wait > 0)
    strike(env, *unit, {{0, 0.3}, {wait, 0.7}});
  else
    strike(env, *unit, {{0, 1}});
  const bool isFirstUnique = env.countBuffs(env.actor(), "H015FIRSTULT") == 1;
  // The chance to freeze is 0.2 on the first use and 0.1 later. Bleeding follows either way.
  if (affects(env, *unit, isFirstUnique ? 0.2 : 0.1)) applyBuffFreeze(env, *unit);
  applyBuffBleeding(env, *unit);
}

// ---- the plainer unique skill: the first row or the last

struct RowChoice {
  bool isFirst;
};

// Looks up the row anew at each call. Only the choice between first and last is stored, so the row
// hit may differ from the one marked if a row has emptied in between.
Units chosenRow(ActionEnv& env) {
  return env.enemyUnits() & (env.locals<RowChoice>().isFirst ? env.firstNonEmptyRow() : env.lastNonEmptyRow());
}

void chooseRow(ActionEnv& env) {
  const Units front = env.enemyUnits() & env.frontRow(), behind = env.enemyUnits() - front;
  // Chance decides only if there are enemies both in front and behind. With an empty front row,
  // the first row that has anyone is taken. With enemies in front only, the last such row is the
  // front row itself.
  const bool isFirst = env.locals<RowChoice>().isFirst = front.empty() || (!behind.empty() && env.probTest(0.5));
  env.assignRoles(chosenRow(env), "target");
  // Mirrors the position for the two sides: for the first row the offset is 0.5 on side A and -0.5
  // on the other.
  const double direction = env.actor().getSide() == kBattleSideA ? -1 : 1;
  env.performSkill(env.fixedPos(0, (isFirst ? -0.5 : 1) * direction, 2), "skill4");
}

}  // namespace

void addSkillsOfH015(SkillLibrary& library) {
  const int runtime = library.runtime;
  const int begin = library.cutintime, blows = begin + runtime;  // in ms: when the cut-in ends, when the blows begin

  auto& passive = library.skill("SK_H015_Passive").setting("PassiveFactor", 0.1).action("passive1");
  passive.triggeredBy(SkillTrigger::kSelfEnter);
  passive.at(0, [](ActionEnv& env) {
    // Only friends marked with the served sect get the buff, not the whole side.
    for (BattleFighter& unit : env.friendUnits() & env.marked(servedSect(env, "SECT6")))
      env.applyBuff(unit, {.display = "AtkUp",
                           .times = endRounds(99),
                           .group = "H015PATKUP",
                           .limit = 1,
                           .tags = {"BUFF", "ATKUP", "H015PATKUP"},
                           .effects = {raises(kAttrAtkrate, env.setting("PassiveFactor") * strengthOf(env))}});
  });

  auto& a1 = library.skill("SK_H015_A1").action("main", 2167 + runtime);
  a1.at(0, [](ActionEnv& env) { attackTarget(env, "skill1", -1.2); });
  a1.at(300 + runtime, cut);

  auto& a2 = library.skill("SK_H015_A2").action("main", 1733 + runtime);
  a2.at(0, [](ActionEnv& env) { attackTarget(env, "skill2", -0.4); });
  a2.at(233 + runtime, sweepFloor).at(233 + runtime, gainRage<100>);

  auto& a3 = library.skill("SK_H015_A3").action("main", 2167 + runtime);
  a3.at(0, [](ActionEnv& env) { attackTarget(env, "skill3", -1.2); });
  a3.at(300 + runtime, cut);
  // Comes after both shares of the cut, the second of which lands at 1300 ms plus the runtime.
  a3.at(1800 + runtime, [](ActionEnv& env) {
    applyToAll(env, env.friendUnits() & env.frontRow(),
               {.display = "BlockRateUp",
                .times = endRounds(3),
                .group = "H015BLOCKRATEUP",
                .limit = 1,
                .tags = {"BUFF", "BLOCKRATEUP", "H015BLOCKRATEUP"},
                .effects = {raises(kAttrBlockrate, 0.2 * strengthOf(env))}});
    env.applyRP(env.actor(), 100);
  });

  const int round = blows + kPauseAfterCutIn;
  auto& a4 = library.skill("SK_H015_A4").action("main", 3600 + blows).cutIn("1#SK_H015_A4");
  a4.at(begin + kPauseAfterCutIn, planRound);
  // Comes 400 ms before the first cut, so the attack buff is already in place when the cuts are
  // made.
  a4.at(300 + round, [](ActionEnv& env) {
    applyToAll(env, env.friendUnits(),
               {.display = "AtkUp",
                .times = endRounds(3),
                .group = "H015ATKUP",
                .limit = 1,
                .tags = {"BUFF", "H015ATKUP"},
                .effects = {raises(kAttrAtkrate, 0.2 * strengthOf(env))}});
  });
  // The station is a template argument and cannot come from the loop variable, hence this table.
  // It needs one entry for each station in kRound, in the same order.
  constexpr SkillStep kCuts[] = {cutAt<0>, cutAt<1>, cutAt<2>, cutAt<3>, cutAt<4>, cutAt<5>};
  for (size_t i = 0; i < std::size(kRound); ++i) a4.at(kRound[i].ms + round, kCuts[i]);

  for (const char* name : {"SK_H015_A4_Awaken", "SK_H015_A4_Debut", "SK_H015_A4_AwakenDebut"}) {
    auto& blaze = library.skill(name).action("main", 2067 + blows).cutIn("3#SK_H029_A4");
    blaze.at(begin, [](ActionEnv& env) { attackRow(env, "skill3", -0.7); });
    blaze.at(660 + blows, [](ActionEnv& env) {
      const UnitValues hero = env.loadUnit(env.actor());
      for (BattleFighter& unit : targetRow(env)) {
        // Loaded before the burning is applied, so the new buff has no part in the damage of this
        // sweep.
        const UnitValues unburnt = env.loadUnit(unit);
        applyBuffBurning(env, unit);
        sweep(env, hero, unburnt, unit);
      }
    });
  }

  // ---- the plainer forms, for regular attacks and for enemies in the campaign

  auto& zero1 = library.skill("SK_H015_A1_ZERO").action("main", 1867 + runtime);
  zero1.at(0, [](ActionEnv& env) { attackTarget(env, "skill1", -0.7); });
  zero1.at(267 + runtime, [](ActionEnv& env) {
    strike(env, env.target(), {{0, 0.1}, {433, 0.45}, {967, 0.45}});
    addBuffBleeding(env, env.target());
  });

  auto& zero2 = library.skill("SK_H015_A2_ZERO").action("main", 1733 + runtime);
  zero2.at(0, [](ActionEnv& env) { attackTarget(env, "skill2", -0.4); });
  // The same blows as in the full form, but without the rage.
  zero2.at(233 + runtime, sweepFloor);

  auto& zero3 = library.skill("SK_H015_A3_ZERO").action("main", 2300 + runtime);
  zero3.at(0, [](ActionEnv& env) {
    // The whole row is marked because the blows below hit all of it, though the hero moves to the
    // main target only.
    env.assignRoles(targetRow(env), "target");
    performAt(env, env.target(), "skill3", -0.7);
  });
  zero3.at(300 + runtime, [](ActionEnv& env) {
    strikeAll(env, targetRow(env), {{0, 0.1}, {300, 0.1}, {766, 0.4}, {1300, 0.5}});  // 1.1 in all
  });

  auto& zero4 = library.skill("SK_H015_A4_ZERO").action("main", 2067 + blows).cutIn("3#SK_H015_A4");
  zero4.at(begin, chooseRow);
  // Reads the choice that chooseRow stored, so that step must have run before.
  zero4.at(660 + blows, [](ActionEnv& env) {
    const UnitValues hero = env.loadUnit(env.actor());
    for (BattleFighter& unit : chosenRow(env)) sweep(env, hero, env.loadUnit(unit), unit);
  });
}
