/*
 * Builds each skill as a timeline of steps, but the unique skill has no fixed length. Its opening
 * strike counts critical hits in `Chain`, and checks at fixed intervals either strike again or end
 * the action. The awakened form plans three strikes whatever the count is, and looks at the total
 * only at the end. Enemies can fall between strikes, so each further strike calls `retarget`
 * first. The debut skill draws its strength from the energy that the enemy's player lacks.
 */
#include "skills/SkillKit.h"

// A kit of critical hits. The unique skill goes on for as long as it hits critically.
namespace {

// Makes the column the animation's target once more. Returns false if no enemy in it is alive.
bool retarget(ActionEnv& env) {
  const Units column = targetColumn(env);
  for (BattleFighter& unit : column& env.isAlive()) env.unassignRoles(unit, "target");
  env.assignRoles(column, "target");
  // Only living units count, so a column of the fallen ends the skill.
  return !(column & env.isAlive()).empty();
}

// Wraps `protectSect` in the form of a plain step, so that it can be handed to `protectAndExit` or
// `delayCall`. The awakened form adds an attribute.
void protect(ActionEnv& env) { protectSect(env, "SECT3", "H006FLOWER"); }
void protectAwakened(ActionEnv& env) { protectSect(env, "SECT3", "H006FLOWER", kAttrCritstrg); }

// ---- the chain of the unique skill: an opening strike and up to four more

constexpr int kChecks = 4, kCheckInterval = 1600;

// Lives in the action's locals, where all steps and delayed calls of one use find it. The opening
// strike adds to `crits` without setting it, so the code relies on both fields starting at zero.
struct Chain {
  int crits;      // critical hits of the last strike; in the awakened skill, of all strikes
  bool isBehind;  // changes with each rush, since the hero runs to and fro
};

void strikeColumn(ActionEnv& env, std::initializer_list<Hit> hits) {
  const UnitValues hero = env.loadUnit(env.actor());
  const Units column = targetColumn(env);
  // `strike` returns its number of critical hits, which are added up over the column. The damage
  // is shared among the units, unlike in `strikeWholeColumn`.
  for (BattleFighter& unit : column)
    env.locals<Chain>().crits += strike(env, hero, unit, hits, shareInColumn(column, unit));
}

void rush(ActionEnv& env, const char* forth, const char* back) {
  // The opening leaves the hero at 2.5 on the target line with `isBehind` still false. So the
  // first rush plays `forth` and moves to 0.2, the second plays `back` and returns to 2.5, and the
  // third goes to 0.2 again.
  bool& isBehind = env.locals<Chain>().isBehind;
  if (env.isRecording())
    env.perform(env.actor(),
                env.parallel({env.animation(isBehind ? back : forth),
                              env.delayAnimation(800, env.moveTo(onTargetLine(env, isBehind ? 2.5 : 0.2), 800))}));
  // Changes even when nothing is recorded, so the state of the chain doesn't depend on recording.
  isBehind = !isBehind;
}

void finalBlow(ActionEnv& env) {
  if (!env.isRecording()) return;
  env.perform(env.actor(),
              env.parallel({env.animation("skill7"), env.delayAnimation(867, env.moveTo(onTargetLine(env, 0.8), 67)),
                            env.delayAnimation(2567, env.moveTo(onTargetLine(env, 0.2), 433))}));
}

void strikeAgain(ActionEnv& env, int check) {
  if (!retarget(env)) return protectAndExit(env, 1700, protect);
  // The first two strikes share a pair of clips, the third has its own, and the fourth is the
  // final blow.
  if (check <= 2)
    rush(env, "-skill5", "skill5");
  else if (check == 3)
    rush(env, "-skill6", "skill6");
  else
    finalBlow(env);

  // Cleared before the new strike, so the next check sees only the critical hits of this one.
  env.locals<Chain>().crits = 0;
  // Makes each further strike weaker and less likely to go on. The buff has no group and lasts
  // until the action ends, so the losses add up: the second strike of the chain has 0.4 less
  // critical rate. The attack falls by a fifth of its value at that moment.
  env.applyBuff(env.actor(), {.times = actions(1),
                              .effects = {lowers(kAttrCritrate, 0.2),
                                          lowers(kAttrAtk, 0.2 * env.actor().getAttributes()[kAttrAtk])}});
  // Both patterns add up to 1. The last one is slower, to fit the clip of `finalBlow`, and keeps
  // 48 % for its last hit.
  if (check < kChecks)
    strikeColumn(env, {{833, 0.1}, {1000, 0.15}, {1100, 0.2}, {1200, 0.17}, {1300, 0.2}, {1367, 0.18}});
  else
    strikeColumn(env, {{333, 0.07}, {1000, 0.13}, {1567, 0.11}, {1700, 0.09}, {1800, 0.12}, {1933, 0.48}});
}

void checkCrits(ActionEnv& env, int check) {
  // One critical hit on any unit of the column is enough to go on.
  if (env.locals<Chain>().crits > 0) return strikeAgain(env, check);
  // A chain that breaks for want of critical hits leaves this buff to the marked friends. A chain
  // that runs through all checks, or ends because the column has fallen, doesn't give it.
  for (BattleFighter& unit : env.friendUnits() & env.marked(servedSect(env, "SECT3")))
    env.applyBuff(unit, {.display = "CritRateUp",
                         .times = endRounds(3),
                         .tags = {"BUFF", "H006CRITRATEUP"},
                         .effects = {raises(kAttrCritrate, 0.1 * strengthOf(env))}});
  protectAndExit(env, 1700, protect);
}

// ---- the awakened unique skill: three strikes, of which the last two are likelier to be critical

void strikeWholeColumn(ActionEnv& env, const UnitValues& hero, std::initializer_list<Hit> hits) {
  // Each unit takes the full damage, however many stand in the column. The critical hits add up
  // over all strikes, since the awakened skill never clears them.
  for (BattleFighter& unit : targetColumn(env)) env.locals<Chain>().crits += strike(env, hero, unit, hits);
}

void strikeSharper(ActionEnv& env, const char* clip, std::initializer_list<Hit> hits) {
  if (!retarget(env)) return protectAndExit(env, 1700, protectAwakened);
  if (env.isRecording()) env.perform(env.actor(), env.animation(clip));
  const double value = 0.2 * strengthOf(env);
  // Two buffs and not one with two effects, because each has its own display. The shared group has
  // a limit of 2, so there is room for the pair, but the third strike can't pile a second pair on
  // top.
  for (const BuffEffect& effect : {raises(kAttrCritstrg, value), raises(kAttrCritrate, value)})
    env.applyBuff(env.actor(), {.display = effect.attribute == kAttrCritstrg ? Name("CritStrgUp") : Name("CritRateUp"),
                                .times = actions(1),
                                .group = "critstrgH006A",
                                .limit = 2,
                                .tags = {"BUFF"},
                                .effects = {effect}});
  // The values are loaded after the buffs, so this strike already has them.
  strikeWholeColumn(env, env.loadUnit(env.actor()), hits);
}

// ---- debut: hits harder, the less energy the enemy's player has left

void drainEnergyAndStrike(ActionEnv& env) {
  constexpr double kFullEnergy = 12000;
  const UnitValues hero = env.loadUnit(env.actor());
  const Units column = targetColumn(env);
  // Energy belongs to the player, not to the unit, so each unit in the column costs its owner
  // energy again. With an effect strength of 0.2 that is 1100 for each, or 3300 for three. This
  // loop has to finish before the first blow, or the units struck first would be hit less hard
  // than the last.
  for (BattleFighter& unit : column) env.decreaseEnergy(unit.getOwner(), 1000 * (1 + hero[kAttrEffectstrg] * 0.5));
  for (BattleFighter& unit : column) {
    // The damage grows in a straight line from 1 at full energy to 1.2 at none. With 3300 missing
    // the factor is 1 + 3300 * 0.2 / 12000 = 1.055.
    const double missing = kFullEnergy - env.getEnergy(unit.getOwner());
    strike(env, hero, unit, {{0, 0.3}, {633, 0.2}, {767, 0.2}, {867, 0.3}}, 1 + missing * 0.2 / kFullEnergy);
  }
}

}  // namespace

void addSkillsOfH006(SkillLibrary& library) {
  const int runtime = library.runtime;
  const int begin = library.cutintime, blows = begin + runtime;  // in ms: when the cut-in ends, when the blows begin

  auto& passive = library.skill("SK_H006_Passive").setting("PassiveFactor", 0.1).action("passive");
  passive.triggeredBy(SkillTrigger::kSelfEnter);
  passive.at(0, [](ActionEnv& env) {
    // Goes to the whole side and not only to the hero. The group's limit of 1 keeps a second
    // source of the same buff from adding to it.
    for (BattleFighter& unit : env.friendUnits())
      env.applyBuff(unit, {.display = "CritRateUp",
                           .times = endRounds(99),
                           .group = "H006PCRITUP",
                           .limit = 1,
                           .tags = {"H006PCRITUP"},
                           .effects = {raises(kAttrCritrate, env.setting("PassiveFactor"))}});
  });

  auto& a1 = library.skill("SK_H006_A1").action("main", 1900 + runtime);
  a1.at(0, [](ActionEnv& env) { attackTarget(env, "skill1", -0.5); });
  a1.at(300 + runtime, [](ActionEnv& env) { strike(env, env.target(), {{0, 0.45}, {1000, 0.55}}); });

  auto& a2 = library.skill("SK_H006_A2").action("main", 2167 + runtime);
  a2.at(0, [](ActionEnv& env) { attackTarget(env, "skill2", -0.85); });
  a2.at(133 + runtime, [](ActionEnv& env) {
    strike(env, env.target(), {{0, 0.1}, {267, 0.1}, {533, 0.2}, {867, 0.2}, {1433, 0.4}});
    env.applyRP(env.actor(), 100);
  });

  auto& a3 = library.skill("SK_H006_A3").action("main", 1900 + runtime);
  a3.at(0, [](ActionEnv& env) { attackColumn(env, "skill3", -0.8); });
  a3.at(300 + runtime, [](ActionEnv& env) {
    // Given before `strikeColumn` loads the hero's values, so this strike profits from it too.
    env.applyBuff(env.actor(), {.display = "CritRateUp",
                                .times = endRounds(3),
                                .group = "H007CRITUP",
                                .limit = 1,
                                .tags = {"H007CRITUP"},
                                .effects = {raises(kAttrCritrate, 0.2 * strengthOf(env))}});
    strikeColumn(env, {{0, 0.42}, {1000, 0.58}});
  });
  a3.at(1800 + runtime, gainRage<100>);

  const int flowerBegin = library.flowercutintime, chain = flowerBegin + runtime;
  // The critical hits decide how long this takes, so the action has no length of its own, and
  // every way through the chain has to end in `protectAndExit`.
  auto& a4 = library.skill("SK_H006_A4").action("main", BattleSkillAction::kIndefinite).cutIn("4#SK_H006_A4");
  a4.at(flowerBegin, [](ActionEnv& env) {
    // The role is given before the check for recording; only the movement is left out when nothing
    // is recorded.
    env.assignRoles(targetColumn(env), "target");
    if (!env.isRecording()) return;
    env.perform(env.actor(),
                env.parallel({env.createSkillAnimation(onTargetLine(env, 0.2), "skill4"),
                              env.delayAnimation(1000 + env.runtime(), env.moveTo(onTargetLine(env, 2.5), 1100))}));
  });
  // The last hit comes at 1733 after `chain`, before the first check at 2067, so that check sees
  // the full count.
  a4.at(1000 + chain, [](ActionEnv& env) {
    strikeColumn(env, {{0, 0.15}, {200, 0.18}, {333, 0.2}, {500, 0.12}, {633, 0.22}, {733, 0.13}});
  });
  a4.at(2067 + chain, [](ActionEnv& env) {
    // Plans all four checks at once, at 0, 1600, 3200 and 4800 after this step. `check` is
    // captured by value, because the loop is long over when the calls run.
    for (int check = 1; check <= kChecks; ++check)
      env.delayCall((check - 1) * kCheckInterval, [check](ActionEnv& later) { checkCrits(later, check); });
    // The end for a chain that never breaks: 4 * 1600 + 1700 = 8100 after this step. The fourth
    // strike starts at 4800 and has its last hit at 6733, well before that.
    protectAndExit(env, kChecks * kCheckInterval + 1700, protect);
  });

  auto& awakened = library.skill("SK_H006_A4_Awaken").action("main", 10367 + blows).cutIn("3#SK_H006_A4");
  awakened.at(begin, [](ActionEnv& env) { attackColumn(env, "skill5_1", -0.7); });
  awakened.at(833 + blows, [](ActionEnv& env) {
    const UnitValues hero = env.loadUnit(env.actor());
    env.applyBuff(env.actor(), {.times = actions(1), .effects = {raises(kAttrDefweaken, 0.3 * strengthOf(env))}});
    strikeWholeColumn(env, hero, {{0, 0.15}, {167, 0.18}, {267, 0.2}, {367, 0.12}, {467, 0.22}, {533, 0.13}});
  });
  awakened.at(3533 + blows, [](ActionEnv& env) {
    strikeSharper(env, "-skill5_2", {{833, 0.15}, {1000, 0.18}, {1100, 0.2}, {1200, 0.12}, {1300, 0.22}, {1367, 0.13}});
  });
  awakened.at(7067 + blows, [](ActionEnv& env) {
    strikeSharper(env, "skill5_3", {{333, 0.07}, {1000, 0.13}, {1567, 0.11}, {1700, 0.09}, {1800, 0.12}, {1933, 0.48}});
  });
  awakened.at(10100 + blows, [](ActionEnv& env) {
    // Makes up for three strikes without a single critical hit, with rage and a higher critical
    // rate for the next rounds.
    if (env.locals<Chain>().crits == 0) {
      env.applyRP(env.actor(), 300);
      env.applyBuff(env.actor(), {.display = "CritRateUp",
                                  .times = endRounds(3),
                                  .tags = {"BUFF", "H006ACRITRATEUP"},
                                  .effects = {raises(kAttrCritrate, 0.4 * strengthOf(env))}});
    }
    // Runs at 10200 after `blows`, still within the action's length of 10367.
    env.delayCall(100, protectAwakened);
  });

  for (const char* name : {"SK_H006_A4_Debut", "SK_H006_A4_AwakenDebut"}) {
    auto& debut = library.skill(name).action("main", 2167 + blows).cutIn("3#SK_H006_A4");
    debut.at(begin, [](ActionEnv& env) { attackColumn(env, "skill4", -0.7); });
    // Compares the text through `string_view`; comparing two `const char*` would compare
    // addresses. Only the awakened debut gets this buff. It is added before the strike at the same
    // time, so the order of the two calls matters.
    if (name != std::string_view("SK_H006_A4_Debut"))
      debut.at(600 + blows, [](ActionEnv& env) {
        env.applyBuff(env.actor(), {.display = "UnBlockRateUp",
                                    .duration = 32000,
                                    .group = "UNBLOCKRATEUPB",
                                    .limit = 1,
                                    .tags = {"BUFF", "UNBLOCKRATEUP", "UNBLOCKRATEUPB"},
                                    .effects = {raises(kAttrUnblockrate, 0.2 * strengthOf(env))}});
      });
    debut.at(600 + blows, drainEnergyAndStrike);
  }

  // ---- the plainer forms, for regular attacks and for enemies in the campaign

  auto& zero1 = library.skill("SK_H006_A1_ZERO").action("main", 1633 + runtime);
  zero1.at(0, [](ActionEnv& env) { attackTarget(env, "skill1", -0.7); });
  zero1.at(100 + runtime, [](ActionEnv& env) { strike(env, env.target(), {{0, 1}}); });

  auto& zero2 = library.skill("SK_H006_A2_ZERO").action("main", 2167 + runtime);
  zero2.at(0, [](ActionEnv& env) { attackTarget(env, "skill2", -0.85); });
  zero2.at(133 + runtime, [](ActionEnv& env) { strike(env, env.target(), {{0, 1}}); });

  auto& zero3 = library.skill("SK_H006_A3_ZERO").action("main", 2000 + runtime);
  zero3.at(0, [](ActionEnv& env) { attackTarget(env, "skill3", -0.7); });
  zero3.at(333 + runtime, [](ActionEnv& env) { strike(env, env.target(), {{0, 1}}); });

  auto& zero4 = library.skill("SK_H006_A4_ZERO").action("main", 2167 + blows).cutIn("3#SK_H006_A4");
  zero4.at(begin, [](ActionEnv& env) { attackColumn(env, "skill4", -0.7); });
  // Uses `strikeWholeColumn` for its full damage to each unit. Nothing reads the count of critical
  // hits here.
  zero4.at(600 + blows, [](ActionEnv& env) { strikeWholeColumn(env, env.loadUnit(env.actor()), {{0, 1}}); });
}
