/*
 * Registers the skills of H008 as actions whose steps run at set times in milliseconds: an early
 * step picks targets and starts the animation, a later one deals damage split into timed shares.
 * Steps of one run pass values on through env.locals. Blaze carries the number of burning buffs
 * from the blows to the rage step, and Punches carries the count and the critical hits from punch
 * to punch. The step that fills them must therefore run before the one that reads them. The
 * passive works apart from this, through a buff on friends and a handler that runs after skills.
 */
#include <algorithm>

#include "skills/SkillKit.h"

// Burns all enemies. Friends heal themselves when they hit burning enemies. The debut goes on while it hits critically.
namespace {

// The actor of the event is the one who has just used a skill, while env.actor() is the owner of
// the passive. Only a fighter on the owner's side who carries the passive's buff is healed. The
// base of the healing is all the damage that the skill did to the opposing side, not just to the
// burning target: 5000 damage at a rate of 0.1 puts 500 into evalRecovery.
void healOnBurningTarget(ActionEnv& env) {
  const SkillEvent& event = env.event();
  BattleFighter& actor = *event.actor;
  if (actor.getSide() != env.actor().getSide() || !env.hasBuff(actor, "H006PBURNHEAL")) return;
  if (!event.target || !env.hasBuff(*event.target, "BURNING")) return;
  const double damage = ActionEnv::sumSkillHurts(*event.run, opposeBattleSide(env.actor().getSide())).eft;
  const UnitValues values = env.loadUnit(actor);
  env.applyHPRecovery(actor, env.evalRecovery(values, values, 0, damage * values[kAttrBurningheal]));
}

struct Blaze {
  // Grows enemy by enemy in the step of the blows and has to start from zero in each run.
  int burning;  // buffs counted on the enemies
};

// Six living enemies give 1.0, three give 1.3, and a single one gives 1.5.
double fewerEnemiesFactor(const ActionEnv& env) { return 1.6 - 0.1 * (env.enemyUnits() & env.isAlive()).size(); }

// ---- the punches of the debut

struct Punches {
  // Sets the damping in punchColumn and the cut in the critical rate in punchAgain.
  int count;       // punches so far
  // Reset at the start of each punch. Zero ends the series.
  int crits;       // critical hits of the last punch
  bool isWatched;  // H009 is on the field, and the hero calls to her at each critical hit
};

// These are the punches after the opening one, so the debut has at most five. The interval leaves
// room for the 1800 ms after which punchAgain clears the roles.
constexpr int kMostPunches = 4, kPunchInterval = 2200;

// Every enemy of the column takes the damage that the main target would take.
void punchColumn(ActionEnv& env, const UnitValues& hero, int firstHit, int delay = 0) {
  // The damage is evaluated anew for each unit, so each has its own chance of a critical hit, and
  // one is enough to keep the series going.
  Punches& punches = env.locals<Punches>();
  punches.crits = 0;
  // Halves the damage with each punch: 1 for the first, then 0.5, 0.25, 0.125 and 0.0625.
  const double damping = 1.0 / (1 << punches.count);
  for (BattleFighter& unit : targetColumn(env)) {
    const Damage damage = env.evalDamage(hero, env.loadUnit(env.target()));
    punches.crits += damage.crit;
    if (damage.crit && punches.isWatched) env.speak(env.actor(), "SK_H008_A4_EGG_DESC", 2000, 200);
    env.applyHPMultiDamage(
        unit, damage * damping,
        {{firstHit + delay, 0.25}, {1000 + delay, 0.25}, {1033 + delay, 0.25}, {1067 + delay, 0.25}});
  }
  // Raised only after the damping is worked out, so the opening punch keeps its full damage.
  ++punches.count;
}

void unassignColumn(ActionEnv& env) {
  for (BattleFighter& unit : targetColumn(env)) env.unassignRoles(unit, "target");
}

// Runs only after a punch with a critical hit. The values are loaded afresh each time, so the cuts
// below do not pile up from one call to the next.
void punchAgain(ActionEnv& env) {
  env.assignRoles(targetColumn(env), "target");
  if (env.isRecording()) env.perform(env.actor(), env.animation("skill4"));
  UnitValues hero = env.loadUnit(env.actor());
  hero.attributes[kAttrCritstrg] -= 0.5;
  // The count is 1 at the first repeat, so the rate is divided by 2, then by 4, 8 and 16. This
  // must come before punchColumn, which raises the count.
  hero.attributes[kAttrCritrate] /= 1 << env.locals<Punches>().count;
  punchColumn(env, hero, 967);
  if (env.locals<Punches>().crits == 0)
    for (int i = 0; i < 3; ++i) env.applyOverLord(hero, env.actor());
  env.delayCall(1800, unassignColumn);
}

}  // namespace

void addSkillsOfH008(SkillLibrary& library) {
  const int runtime = library.runtime;
  const int begin = library.cutintime, blows = begin + runtime;  // in ms: when the cut-in ends, when the blows begin

  auto& passive = library.skill("SK_H008_Passive").setting("PassiveFactor", 0.1);
  // Marks each friend with the buff that healOnBurningTarget looks for. The tag has to match the
  // name used there.
  passive.action("passive").triggeredBy(SkillTrigger::kSelfEnter).at(0, [](ActionEnv& env) {
    for (BattleFighter& unit : env.friendUnits())
      env.applyBuff(unit, {.times = endRounds(99),
                           .group = "H006PBURNHEAL",
                           .limit = 1,
                           .tags = {"H006PBURNHEAL"},
                           .effects = {raises(kAttrBurningheal, env.setting("PassiveFactor"))}});
  });
  // An action is given one trigger here, so the same handler is registered once for each kind of
  // skill.
  passive.action("passive2").triggeredBy(SkillTrigger::kAfterRegularSkill).at(0, healOnBurningTarget);
  passive.action("passive3").triggeredBy(SkillTrigger::kAfterCardSkill).at(0, healOnBurningTarget);
  passive.action("passive4").triggeredBy(SkillTrigger::kAfterUniqueSkill).at(0, healOnBurningTarget);
  passive.action("passive5").triggeredBy(SkillTrigger::kAfterDebutSkill).at(0, healOnBurningTarget);

  auto& a1 = library.skill("SK_H008_A1").action("main", 1833 + runtime);
  a1.at(0, [](ActionEnv& env) { attackTarget(env, "skill1", -0.9); });
  a1.at(300 + runtime, [](ActionEnv& env) { strike(env, env.target(), {{0, 0.5}, {1000, 0.5}}); });

  auto& a2 = library.skill("SK_H008_A2").action("main", 1934 + runtime);
  a2.at(0, [](ActionEnv& env) { attackTarget(env, "skill2", -0.7); });
  a2.at(300 + runtime, [](ActionEnv& env) {
    env.applyRP(env.actor(), 100);
    if (env.probTest(env.evalProbValue2(env.actor(), env.actor(), 0.2))) applyBuffOverLord(env, env.actor());
    strike(env, env.target(), {{0, 0.2}, {400, 0.3}, {1000, 0.5}});
  });

  auto& a3 = library.skill("SK_H008_A3").action("main", 2000 + runtime);
  a3.at(0, [](ActionEnv& env) {
    env.assignRoles(env.enemyUnits(), "target");
    env.performSkill(env.fixedPos(0, 0, 2), "skill3");
  });
  a3.at(300 + runtime, [](ActionEnv& env) {
    const UnitValues hero = env.loadUnit(env.actor());
    // The hero's values are loaded once before the loop, so every enemy is hit with the same ones.
    // The shares add up to 1, and the last argument halves the whole.
    for (BattleFighter& unit : env.enemyUnits())
      strike(env, hero, unit, {{0, 0.075}, {166, 0.1}, {333, 0.125}, {500, 0.2}, {667, 0.2}, {833, 0.3}}, 0.5);
  });
  a3.at(1633 + runtime, gainRage<100>);

  const int flowerBegin = library.flowercutintime, blaze = flowerBegin + runtime;
  auto& a4 = library.skill("SK_H008_A4").action("main", 3800 + blaze + library.flowerprotect).cutIn("4#SK_H008_A4");
  a4.at(flowerBegin, [](ActionEnv& env) { env.assignRolesAll(0, "skill4"); });
  a4.at(467 + blaze, [](ActionEnv& env) {
    const UnitValues hero = env.loadUnit(env.actor());
    for (BattleFighter& unit : env.enemyUnits()) {
      // Burning is applied before the count, so the new buff is included in the total.
      applyBuffBurning(env, unit);
      env.locals<Blaze>().burning += env.countBuffs(unit, "BURNING");
      strike(env, hero, unit,
             {{0, 0.025}, {167, 0.05}, {333, 0.075}, {400, 0.1}, {567, 0.125}, {733, 0.15}, {833, 0.175}, {2100, 0.3}},
             fewerEnemiesFactor(env));
    }
  });
  // Runs 566 ms after the blows because it needs their finished total. Five burning buffs give
  // each friend 150 rage.
  a4.at(1033 + blaze, [](ActionEnv& env) {
    for (BattleFighter& unit : env.friendUnits()) env.applyRP(unit, env.locals<Blaze>().burning * 30);
  });
  a4.at(3800 + blaze, [](ActionEnv& env) { protectSect(env, "SECT5", "H008FLOWER"); });

  auto& awakened = library.skill("SK_H008_A4_Awaken").action("main", 3800 + blaze + library.flowerprotect);
  awakened.cutIn("4#SK_H008_A4");
  awakened.at(flowerBegin, [](ActionEnv& env) { env.assignRolesAll(0, "skill5"); });
  awakened.at(467 + blaze, [](ActionEnv& env) {
    const UnitValues hero = env.loadUnit(env.actor());
    for (BattleFighter& unit : env.enemyUnits()) {
      applyBuffBurning(env, unit);
      // Evaluated before the defence is lowered below, so this blow gains nothing from its own
      // debuff.
      const Damage damage = env.evalDamage(hero, env.loadUnit(unit));
      // The debuff uses this enemy's own count, while Blaze collects the sum over all. Two burning
      // buffs lower the defence rate by 0.2 times the strength.
      const int burning = env.countBuffs(unit, "BURNING");
      env.locals<Blaze>().burning += burning;
      env.applyBuff(unit, {.display = "DefDown",
                           .times = endRounds(2),
                           .group = "DEFDOWNH004A",
                           .limit = 1,
                           .tags = {"DEBUFF", "DEFDOWN"},
                           .effects = {lowers(kAttrDefrate, 0.1 * burning * strengthOf(env))}});
      const double burningFactor = std::min(1 + 0.08 * env.locals<Blaze>().burning, 0.6);  // 0.6 is always the smaller
      env.applyHPMultiDamage(
          unit, damage * fewerEnemiesFactor(env) * burningFactor,
          {{0, 0.025}, {167, 0.05}, {333, 0.075}, {400, 0.1}, {567, 0.125}, {733, 0.15}, {833, 0.175}, {2100, 0.3}});
    }
  });
  awakened.at(1033 + blaze, [](ActionEnv& env) {
    // What friends gain, each enemy loses: a total of five moves 200 rage each way.
    const double rage = env.locals<Blaze>().burning * 40;
    for (BattleFighter& unit : env.friendUnits()) env.applyRP(unit, rage);
    for (BattleFighter& unit : env.enemyUnits()) env.applyRPDown(unit, rage);
  });
  awakened.at(3800 + blaze, [](ActionEnv& env) { protectSect(env, "SECT5", "H008FLOWER", kAttrEffectstrg); });

  for (const char* name : {"SK_H008_A4_Debut", "SK_H008_A4_AwakenDebut"}) {
    // The length is open because it depends on critical hits. The action ends only through the
    // exit calls below.
    auto& debut = library.skill(name).action("main", BattleSkillAction::kIndefinite).cutIn("1#SK_H008_A4");
    debut.at(begin, [](ActionEnv& env) {
      // Must be set before punchColumn, which reads it at each critical hit.
      env.locals<Punches>().isWatched = !(env.allUnits() & env.marked("H009")).empty();
      attackColumn(env, "skill4", -1);
      sharpenByOverLords(env);
      UnitValues hero = env.loadUnit(env.actor());
      if (env.locals<Punches>().isWatched) hero.attributes[kAttrCritrate] += 0.1;
      // The punch is worked out now and its hits are put off by the runtime, so the number of
      // critical hits is known at once for the next line.
      punchColumn(env, hero, 767, env.runtime());
      if (env.locals<Punches>().crits == 0) applyBuffOverLord(env, env.actor(), 3);
    });
    debut.at(2000 + begin, unassignColumn);
    debut.at(2300 + blows, [](ActionEnv& env) {
      // The checks are all set up in advance, at 0, 2200, 4400 and 6600 ms. A punch without a
      // critical hit leaves crits at zero, so no later check can start another.
      for (int i = 0; i < kMostPunches; ++i)
        env.delayCall(i * kPunchInterval, [](ActionEnv& later) {
          if (later.locals<Punches>().crits > 0) return punchAgain(later);
          unassignColumn(later);
          later.exit();
        });
      // Ends the action at 8800 ms if even the last punch was critical.
      env.delayCall(kMostPunches * kPunchInterval, [](ActionEnv& later) { later.exit(); });
    });
  }

  // ---- the plainer forms, for regular attacks and for enemies in the campaign

  auto& zero1 = library.skill("SK_H008_A1_ZERO").action("main", 1600 + runtime);
  zero1.at(0, [](ActionEnv& env) { attackTarget(env, "skill1", -0.7); });
  zero1.at(167 + runtime, [](ActionEnv& env) {
    strike(env, env.target(),
           {{0, 0.15},
            {567, 0.05},
            {633, 0.05},
            {700, 0.05},
            {767, 0.05},
            {833, 0.05},
            {900, 0.05},
            {967, 0.05},
            {1033, 0.5}});
  });

  auto& zero2 = library.skill("SK_H008_A2_ZERO").action("main", 1934 + runtime);
  zero2.at(0, [](ActionEnv& env) { attackTarget(env, "skill2", -0.7); });
  zero2.at(300 + runtime, [](ActionEnv& env) {
    strike(env, env.target(), {{0, 0.2}, {433, 0.2}, {867, 0.2}, {1433, 0.4}});
  });

  auto& zero3 = library.skill("SK_H008_A3_ZERO").action("main", 2167 + runtime);
  zero3.at(0, [](ActionEnv& env) { attackTarget(env, "skill3", -0.7); });
  zero3.at(133 + runtime, [](ActionEnv& env) {
    strike(env, env.target(), {{0, 0.2}, {300, 0.2}, {900, 0.2}, {1200, 0.2}, {1633, 0.2}});
  });

  auto& zero4 = library.skill("SK_H008_A4_ZERO").action("main", 2300 + blows).cutIn("1#SK_H008_A4");
  // One punch at full damage, since the count is still zero. Nothing here reads the critical hits
  // afterwards, so no further punches follow.
  zero4.at(begin, [](ActionEnv& env) {
    attackColumn(env, "skill4", -1);
    punchColumn(env, env.loadUnit(env.actor()), 767, env.runtime());
  });
  zero4.at(2300 + blows, unassignColumn);
}
