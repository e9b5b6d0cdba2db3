/*
 * Registers the hero's skills in the library, each as a timeline: a step at the start plays the
 * animation, later steps deal the damage, and buffs go before or after the blows. The steps run
 * apart from each other, so whatever one must hand to the next goes through the locals of the
 * action, as the storm factor does. Order matters where a step takes the hero's values before it
 * buffs him. Small helpers hold the shields, the daze and the protection that several skills have
 * in common.
 */
#include "skills/SkillKit.h"

// Grabs a single enemy. The unique skill hits all enemies, and protects the hero's sect and certain friends.
namespace {

// Friends whom the buff protects, too, although they may be of another sect.
constexpr Name kFlowers[] = {"H002", "H003", "H004", "H005", "H006", "H007", "H008", "H009",
                             "H102", "H103", "H104", "H105", "H106", "H107", "H108", "H109"};

double effectStrength(const ActionEnv& env) { return env.actor().getAttributes()[kAttrEffectstrg]; }

// Lasts until the rival side has ended one combo, so the shield is there for the rivals' next
// turn.
void shieldOwner(ActionEnv& env, double value) {
  env.applyBuff(env.actor(), {.display = "Shield",
                              .times = endCombos(1, BuffTimingFilter::rivalSide(env.actor().getSide())),
                              .effects = {evalShieldValue(env.actor(), value)}});
}

void shieldAndHarden(ActionEnv& env) {
  // With 100000 maximum HP, 6000 goes into the shield; the HP that is left plays no part.
  shieldOwner(env, env.actor().getHealth().getMaxHp() * 0.06);
  // The strength adds to a base: at 0 the defence rate rises by 0.2, at 0.5 by 0.2 * 1.5 = 0.3.
  env.applyBuff(env.actor(), {.display = "DefUp",
                              .duration = 30000,
                              .tags = {"BUFF", "DEFUP", "UNDEFINED"},
                              .effects = {raises(kAttrDefrate, 0.2 * (1 + effectStrength(env)))}});
}

// May daze the target, and then for the rest of the battle, unless somebody dispels it.
void dazeForGood(ActionEnv& env) {
  // 0.2 is the base chance that goes into affects(); without a success nothing is applied.
  if (affects(env, env.target(), 0.2)) applyBuffDaze(env, env.target(), 20000);
}

void protectFlowers(ActionEnv& env) {
  // The sect is worked out once, when the filter is made, so every unit is compared with the same
  // one.
  const Units flowers = env.where([sect = servedSect(env, "SECT2")](const BattleFighter& unit) {
    // The listed tags are tried before the sect, so a unit marked "H102" passes whatever its sect
    // is.
    for (Name tag : kFlowers)
      if (unit.isMarked(tag)) return true;
    return unit.isMarked(sect);
  });
  // The filter does not look at sides. An enemy marked "H005" passes it, too, and only this
  // intersection keeps him from getting the buff.
  applyBuffFlower(env, env.friendUnits() & flowers, "H003FLOWER");
}

}  // namespace

void addSkillsOfH003(SkillLibrary& library) {
  // Added to the length of an action as well as to the times of its blows, so another value moves
  // both together and the blows still fit in.
  const int runtime = library.runtime;
  const int begin = library.cutintime, blows = begin + runtime;  // in ms: when the cut-in ends, when the blows begin

  // 0.15 is the value unless the skill's data sets another; the step reads it when it runs.
  auto& passive = library.skill("SK_H003_Passive").setting("PassiveFactor", 0.15).action("passive");
  passive.triggeredBy(SkillTrigger::kSelfEnter);
  passive.at(0, [](ActionEnv& env) {
    for (BattleFighter& unit : env.friendUnits())
      env.applyBuff(unit, {.display = "UnHurtRateUp",
                           .times = endRounds(1),
                           .group = "H003HNHURTRATEUP",
                           .limit = 1,
                           .tags = {"H003HNHURTRATEUP"},
                           .effects = {raises(kAttrUnhurtrate, env.setting("PassiveFactor"))}});
  });

  auto& a1 = library.skill("SK_H003_A1").action("main", 2000 + runtime);
  a1.at(0, [](ActionEnv& env) { attackTarget(env, "skill1", -1.5); });
  // Each pair is a delay in ms and a share of the damage. The shares add up to 1: of 1000 damage,
  // 300 land at once and 700 a second later.
  a1.at(300 + runtime, [](ActionEnv& env) { strike(env, env.target(), {{0, 0.3}, {1000, 0.7}}); });

  auto& a2 = library.skill("SK_H003_A2").action("main", 1667 + runtime).synchronized();
  a2.at(0, [](ActionEnv& env) { attackTarget(env, "skill2", -0.8); });
  a2.at(1200 + runtime, [](ActionEnv& env) {
    env.applyGrabEffect();
    strike(env, env.target(), {{0, 1}});
    env.applyRP(env.actor(), 100);
  });

  auto& a3 = library.skill("SK_H003_A3").action("main", 2000 + runtime).synchronized();
  a3.at(0, [](ActionEnv& env) { attackTarget(env, "skill3", -1.8); });
  // Here the strength is a plain factor with no base: at 0.5 the target's rate falls by 0.1, at 0
  // by nothing.
  a3.at(300 + runtime, [](ActionEnv& env) {
    env.applyBuff(env.target(), {.display = "HurtRateDown",
                                 .times = endRounds(2),
                                 .group = "HURTRATEDOWN",
                                 .limit = 1,
                                 .tags = {"DEBUFF", "H003HURTRATEDOWN"},
                                 .effects = {lowers(kAttrHurtrate, 0.2 * effectStrength(env))}});
    strike(env, env.target(), {{0, 0.4}, {1000, 0.6}});
  });
  // 1300 is 300 plus the delay of 1000, so the rage comes with the last hit.
  a3.at(1300 + runtime, gainRage<100>);

  // The fewer enemies are left, the harder the storm hits.
  struct Storm {
    // Written by the step for the front row and read 66 ms later by the one for the back row, so
    // both rows suffer the same factor even if somebody falls in between.
    double factor;
  };
  const int flowerBegin = library.flowercutintime, storm = flowerBegin + runtime;
  // The extra time at the end belongs to protectFlowers, which starts only at 2533 + storm.
  auto& a4 = library.skill("SK_H003_A4").action("main", 2533 + storm + library.flowerprotect).cutIn("4#SK_H003_A4");
  a4.at(flowerBegin, [](ActionEnv& env) {
    env.assignRoles(env.enemyUnits() & env.frontRow(), "target1");
    env.assignRoles(env.enemyUnits() & env.backRow(), "target2");
    // Only the animation depends on the recording. The roles above and the damage in the later
    // steps do not.
    if (!env.isRecording()) return;
    // The sides stand at mirrored places, -0.3 and 0.3. Only side A gets the "win" animation,
    // which waits 2533 ms while the skill plays.
    if (env.actor().getSide() == kBattleSideA)
      env.perform(env.actor(), env.parallel({env.createSkillAnimation(env.fixedPos(0, -0.3, 2), "skill4"),
                                             env.delayAnimation(2533, env.animation("win"))}));
    else
      env.performSkill(env.fixedPos(0, 0.3, 2), "skill4");
  });
  a4.at(667 + storm, [](ActionEnv& env) {
    // Must be counted before the first blow. With five enemies alive the factor is 2 - 0.835 =
    // 1.165, with one it is 1.833.
    const double factor = env.locals<Storm>().factor = 2 - 0.167 * (env.enemyUnits() & env.isAlive()).size();
    const UnitValues hero = env.loadUnit(env.actor());
    for (BattleFighter& unit : env.enemyUnits() & env.frontRow())
      strike(env, hero, unit, {{0, 0.1}, {467, 0.25}, {933, 0.15}, {1333, 0.5}}, factor);
  });
  // Starts 66 ms after the front row but has a shorter last delay, so both rows take their final
  // hit at 2000 + storm: 667 + 1333 and 733 + 1267.
  a4.at(733 + storm, [](ActionEnv& env) {
    const UnitValues hero = env.loadUnit(env.actor());
    for (BattleFighter& unit : env.enemyUnits() & env.backRow())
      strike(env, hero, unit, {{0, 0.1}, {433, 0.25}, {867, 0.15}, {1267, 0.5}}, env.locals<Storm>().factor);
  });
  // Comes 33 ms after the final hits, so the debuffs do not follow until all the blows have
  // landed.
  a4.at(2033 + storm, [](ActionEnv& env) {
    for (BattleFighter& unit : env.enemyUnits()) env.applyRandDebuff(unit);
  });
  a4.at(2533 + storm, protectFlowers);

  auto& awakened = library.skill("SK_H003_A4_Awaken").action("main", 6000 + blows).synchronized().cutIn("4#SK_H003_A4");
  awakened.at(begin, [](ActionEnv& env) { attackTarget(env, "skill5", -0.9); });
  awakened.at(1067 + blows, [](ActionEnv& env) {
    env.applyGrabEffect();
    // Taken before the shield and the harder defence, so neither of them enters into the damage of
    // this skill.
    const UnitValues hero = env.loadUnit(env.actor());
    shieldAndHarden(env);
    strike(env, hero, env.target(),
           {{0, 0.05},
            {167, 0.05},
            {733, 0.05},
            {1233, 0.05},
            {1700, 0.05},
            {2033, 0.05},
            {2367, 0.05},
            {2700, 0.05},
            {3033, 0.05},
            {3700, 0.05},
            {4033, 0.5}});
  });
  awakened.at(5667 + blows, dazeForGood);

  // Builds the timeline that the three debut forms share and returns the action, so that a caller
  // can add the daze.
  auto addDebut = [&](const char* name, SkillStep strengthen) -> BattleSkillAction& {
    auto& debut = library.skill(name).action("main", 3600 + blows).synchronized().cutIn("1#SK_H003_A4");
    debut.at(begin, [](ActionEnv& env) { attackTarget(env, "skill4", -0.9); });
    debut.at(1133 + blows, [](ActionEnv& env) { env.applyGrabEffect(); });
    // A null step is allowed and adds nothing. Otherwise it has the same time as the grab and the
    // strike, and is registered between them.
    if (strengthen) debut.at(1133 + blows, strengthen);
    debut.at(1133 + blows, [](ActionEnv& env) {
      strike(env, env.target(), {{0, 0.2}, {466, 0.15}, {933, 0.15}, {1367, 0.15}, {2133, 0.35}});
    });
    return debut;
  };
  // Four times the defence: 500 gives 2000. The daze at 3266 falls on the last hit, 1133 + 2133.
  addDebut("SK_H003_A4_Debut", [](ActionEnv& env) {
    shieldOwner(env, env.actor().getAttributes()[kAttrDef] * 4);
  }).at(3266 + blows, dazeForGood);
  addDebut("SK_H003_A4_AwakenDebut", shieldAndHarden).at(3266 + blows, dazeForGood);
  // Neither strengthens the hero nor dazes; the grab and the blows are all that is left.
  addDebut("SK_H003_A4_ZERO", nullptr);

  // ---- the plainer forms, for regular attacks and for enemies in the campaign

  auto& zero1 = library.skill("SK_H003_A1_ZERO").action("main", 1400 + runtime).synchronized();
  zero1.at(0, [](ActionEnv& env) { attackTarget(env, "skill1", -0.7); });
  zero1.at(733 + runtime, [](ActionEnv& env) { strike(env, env.target(), {{0, 1}}); });

  auto& zero2 = library.skill("SK_H003_A2_ZERO").action("main", 1667 + runtime).synchronized();
  zero2.at(0, [](ActionEnv& env) { attackTarget(env, "skill2", -0.8); });
  // The same blow as in the full second card, but without the 100 RP for the hero.
  zero2.at(1200 + runtime, [](ActionEnv& env) {
    env.applyGrabEffect();
    strike(env, env.target(), {{0, 1}});
  });

  auto& zero3 = library.skill("SK_H003_A3_ZERO").action("main", 2533 + runtime).synchronized();
  zero3.at(0, [](ActionEnv& env) { attackTarget(env, "skill3", -0.7); });
  zero3.at(100 + runtime, [](ActionEnv& env) {
    env.applyGrabEffect();
    strike(env, env.target(), {{0, 0.25}, {267, 0.25}, {1267, 0.25}, {2167, 0.25}});
  });
}
