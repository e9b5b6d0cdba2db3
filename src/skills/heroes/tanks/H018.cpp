/*
 * Sets up two kinds of attack: cards that strike the chosen target or its column, and pummellings
 * that pick an enemy at random. A random pick is made in the opening step and kept in the locals
 * of the action, so that the animation and the later blows concern the same unit. The third card
 * likewise adds up its damage in one step and turns it into a shield in the next. The effects on a
 * victim depend on whether it stands behind the front, which the striking step reports to its
 * caller.
 */
#include "skills/SkillKit.h"

// A boxer with shields. May daze a column, or hits a random enemy and may freeze it if it stands behind the front.
namespace {

// The tag is the caller's choice, so the shield of the passive skill can be told from that of the
// third card.
void shieldOwner(ActionEnv& env, Name tag, double value) {
  env.applyBuff(
      env.actor(),
      {.display = "Shield", .times = endRounds(2), .tags = {tag}, .effects = {evalShieldValue(env.actor(), value)}});
}

// The shares add up to 1: 0.2 to open, nine light hits of 0.05, and 0.35 to finish.
void speedBag(ActionEnv& env) {
  strike(env, env.target(),
         {{0, 0.2},
          {467, 0.05},
          {633, 0.05},
          {767, 0.05},
          {833, 0.05},
          {900, 0.05},
          {1067, 0.05},
          {1200, 0.05},
          {1267, 0.05},
          {1467, 0.05},
          {1733, 0.35}});
}

struct Guard {
  // Summed with += over the column, so it relies on the locals starting at zero.
  double damage;  // as it was computed, even if not all of it was dealt
};

// ---- blows on a random enemy

struct Victim {
  BattleFighter* unit;  // null when nobody was left
};

// Must run before strikeVictim in the same action. With no enemy left it stores null, and neither
// a role nor an animation follows.
void pickVictim(ActionEnv& env, const char* clip, double dx) {
  BattleFighter* unit = env.locals<Victim>().unit = env.randomN(1, env.enemyUnits()).first();
  if (!unit) return;
  env.assignRoles(*unit, "target");
  performAt(env, *unit, clip, dx);
}

// Returns the victim if it stands behind the front, otherwise null.
BattleFighter* strikeVictim(ActionEnv& env, std::initializer_list<Hit> hits) {
  // Reads the stored unit and does not draw again, or the blows could land on somebody other than
  // the unit in the animation.
  BattleFighter* unit = env.locals<Victim>().unit;
  if (!unit) return nullptr;
  const UnitValues hero = env.loadUnit(env.actor());
  strike(env, hero, *unit, hits);
  // Tests the row by intersecting the unit alone with the back row; an empty result means that it
  // stands in front.
  if ((env.oneself(*unit) & env.backRow()).empty()) return nullptr;
  // Raises one rate by the value of another: a control rate of 0.1 adds 0.1 to the effect rate. It
  // happens before the return, so the caller's roll for the freeze can profit from it.
  if (env.hasBuff(env.actor(), "H011P"))
    env.applyBuff(env.actor(), {.display = "EffectRateUp",
                                .times = endRounds(1),
                                .group = "EFFECTRATEUP",
                                .limit = 1,
                                .tags = {"CONTROLRATEUP"},
                                .effects = {raises(kAttrEffectrate, hero[kAttrControlrate])}});
  return unit;
}

BattleFighter* pummelVictim(ActionEnv& env) {
  return strikeVictim(env, {{0, 0.1}, {100, 0.1}, {200, 0.15}, {433, 0.15}, {600, 0.15}, {833, 0.15}, {1067, 0.2}});
}

}  // namespace

void addSkillsOfH018(SkillLibrary& library) {
  const int runtime = library.runtime;
  const int begin = library.cutintime, blows = begin + runtime;  // in ms: when the cut-in ends, when the blows begin

  // With 20000 maximum HP, the default of 0.05 is worth a shield of 1000 at the end of a round.
  auto& passive = library.skill("SK_H018_Passive").setting("PassiveFactor", 0.05).action("passive");
  passive.triggeredBy(SkillTrigger::kRoundEnded);
  passive.at(0, [](ActionEnv& env) {
    shieldOwner(env, "H018PShield", env.setting("PassiveFactor") * env.actor().getHealth().getMaxHp());
  });

  auto& a1 = library.skill("SK_H018_A1").action("main", 1667 + runtime);
  a1.at(0, [](ActionEnv& env) { attackTarget(env, "skill1", -1); });
  a1.at(300 + runtime, [](ActionEnv& env) { strike(env, env.target(), {{0, 0.25}, {1000, 0.75}}); });

  auto& a2 = library.skill("SK_H018_A2").action("main", 1567 + runtime);
  a2.at(0, [](ActionEnv& env) { attackTarget(env, "skill2", -0.6); });
  a2.at(167 + runtime, speedBag).at(167 + runtime, gainRage<100>);

  auto& a3 = library.skill("SK_H018_A3").action("main", 1667 + runtime);
  a3.at(0, [](ActionEnv& env) { attackColumn(env, "skill3", -1); });
  a3.at(300 + runtime, [](ActionEnv& env) {
    const UnitValues hero = env.loadUnit(env.actor());
    const Units column = targetColumn(env);
    for (BattleFighter& unit : column) {
      // The share is applied before the sum is taken, so the shield later rests on what each unit
      // was allotted.
      const Damage damage = env.evalDamage(hero, env.loadUnit(unit)) * shareInColumn(column, unit);
      env.applyHPMultiDamage(unit, damage, {{0, 0.25}, {1000, 0.75}});
      env.locals<Guard>().damage += damage.val;
    }
  });
  // Falls on the second hit, 300 + 1000, when the sum is complete. Two units with 600 damage each
  // give 0.8 * 1200 = 960.
  a3.at(1300 + runtime, [](ActionEnv& env) {
    env.applyRP(env.actor(), 100);
    shieldOwner(env, "SHIELD", 0.8 * env.locals<Guard>().damage);
  });

  auto& a4 = library.skill("SK_H018_A4").action("main", 1167 + blows).cutIn("1#SK_H018_A4");
  a4.at(begin, [](ActionEnv& env) {
    env.assignRoles(targetColumn(env), "target");
    env.performSkill(onTargetLine(env, -0.4), "skill4");
  });
  a4.at(900 + blows, [](ActionEnv& env) {
    const UnitValues hero = env.loadUnit(env.actor());
    const Units column = targetColumn(env);
    for (BattleFighter& unit : column) {
      // Counted before the blows. Each poison adds another 0.1 to the base chance, so two of them
      // make it 0.3.
      const int poisons = env.countBuffs(unit, "POISON");
      strike(env, hero, unit, {{0, 0.2}, {100, 0.35}, {200, 0.45}}, shareInColumn(column, unit));
      if (affects(env, unit, 0.1 * (1 + poisons))) applyBuffDaze(env, unit);
    }
  });

  // The caller supplies only the blow; the pick at the beginning is always added, as the blow
  // depends on it.
  auto addPummelling = [&](const char* name, SkillStep pummel) {
    auto& skill = library.skill(name).action("main", 2233 + blows).cutIn("1#SK_H011_A4");
    skill.at(begin, [](ActionEnv& env) { pickVictim(env, "skill4", -2); });
    skill.at(300 + blows, pummel);
  };
  for (const char* name : {"SK_H018_A4_Awaken", "SK_H018_A4_Debut", "SK_H018_A4_AwakenDebut"})
    addPummelling(name, [](ActionEnv& env) {
      BattleFighter* hiding = pummelVictim(env);
      // Null means that the victim stood in front or that there was none, so it must be tested
      // before it is used.
      if (hiding && affects(env, *hiding, 0.2)) applyBuffFreeze(env, *hiding);
    });

  // ---- the plainer forms, for regular attacks and for enemies in the campaign

  auto& zero1 = library.skill("SK_H018_A1_ZERO").action("main", 2033 + runtime);
  zero1.at(0, [](ActionEnv& env) { attackTarget(env, "skill1", -0.6); });
  zero1.at(300 + runtime, [](ActionEnv& env) { strike(env, env.target(), {{0, 0.4}, {700, 0.6}}); });

  auto& zero2 = library.skill("SK_H018_A2_ZERO").action("main", 2567 + runtime);
  zero2.at(0, [](ActionEnv& env) { attackTarget(env, "skill2", -0.6); });
  zero2.at(167 + runtime, speedBag);

  auto& zero3 = library.skill("SK_H018_A3_ZERO").action("main", 1833 + runtime);
  zero3.at(0, [](ActionEnv& env) { pickVictim(env, "skill3", -0.6); });
  // Ignores the result, so nothing is frozen, but the hero can still gain the effect rate from a
  // victim behind the front.
  zero3.at(300 + runtime, [](ActionEnv& env) { strikeVictim(env, {{0, 0.45}, {1300, 0.55}}); });

  // Same blows as the forms above, without the roll for the freeze.
  addPummelling("SK_H018_A4_ZERO", [](ActionEnv& env) { pummelVictim(env); });
}
