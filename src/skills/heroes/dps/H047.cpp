/*
 * Registers one hero's skills in the library, each as a "main" action with a length in ms and
 * steps hung on it at set times. An early step names an animation, and later ones, delayed by
 * `runtime`, strike and apply effects. The skills with a cut-in shift their steps by `cutintime`
 * as well.
 */
#include "skills/SkillKit.h"

// Hits the whole enemy side with a whirling staff, and sets it on fire.
namespace {

void twirlStaff(ActionEnv& env) {
  // Each hit pairs a delay in ms, counted from this step, with a share of the blow. The shares add
  // up to 1, so a change to one needs a matching change elsewhere to keep the total.
  strike(env, env.target(), {{0, 0.1}, {200, 0.1}, {533, 0.2}, {967, 0.2}, {1133, 0.4}});
}

// This weakening has the tag "BUFF", and replaces a raised resistance, which is of the same group.
void breakResistance(ActionEnv& env) {
  if (affects(env, env.target(), 0.2))
    env.applyBuff(env.target(), {.display = "UnEffectRateDown",
                                 .duration = kLongBuffMs,
                                 .group = "UNEFFECTRATEUPB",
                                 .limit = 1,
                                 .tags = {"BUFF", "UNEFFECTRATEUP", "UNEFFECTRATEUPB"},
                                 .effects = {lowers(kAttrUneffectrate, 0.2 * strengthOf(env))}});
}

const std::initializer_list<Hit> kGusts = {{0, 0.25}, {333, 0.25}, {666, 0.25}, {1000, 0.25}};

}  // namespace

void addSkillsOfH047(SkillLibrary& library) {
  const int runtime = library.runtime;
  const int begin = library.cutintime, blows = begin + runtime;  // in ms: when the cut-in ends, when the blows begin

  for (const char* name : {"SK_H047_A1", "SK_H047_A1_ZERO"}) {
    auto& a1 = library.skill(name).action("main", 1734 + runtime);
    a1.at(0, [](ActionEnv& env) { attackTarget(env, "skill1", -0.7); });
    a1.at(233 + runtime, [](ActionEnv& env) {
      strike(env, env.target(), {{0, 0.2}, {333, 0.2}, {666, 0.2}, {933, 0.2}, {1133, 0.2}});
    });
  }

  // Returns the action itself, so that a caller can hang further steps on it, as "SK_H047_A2" does
  // below.
  auto addTwirl = [&](const char* name) -> BattleSkillAction& {
    auto& twirl = library.skill(name).action("main", 1467 + runtime);
    twirl.at(0, [](ActionEnv& env) { attackTarget(env, "skill2", -0.7); });
    return twirl.at(100 + runtime, twirlStaff);
  };
  addTwirl("SK_H047_A2_ZERO");
  addTwirl("SK_H047_A2").at(100 + runtime, [](ActionEnv& env) {
    env.applyRP(env.actor(), 100);
    breakResistance(env);
    addBuffBleeding(env, env.target());
  });

  auto& a3 = library.skill("SK_H047_A3").action("main", 2067 + runtime);
  a3.at(0, [](ActionEnv& env) { env.assignRolesAll(0.3, "skill3"); });
  a3.at(633 + runtime, [](ActionEnv& env) {
    for (BattleFighter& unit : env.enemyUnits()) strike(env, unit, kGusts);
  });

  for (const char* name : {"SK_H047_A4", "SK_H047_A4_Awaken", "SK_H047_A4_Debut", "SK_H047_A4_AwakenDebut"}) {
    auto& a4 = library.skill(name).action("main", 4467 + blows).cutIn("1#SK_H008_A4");
    a4.at(begin, [](ActionEnv& env) { env.assignRolesAll(0.3, "skill4"); });
    a4.at(3567 + blows, [](ActionEnv& env) {
      for (BattleFighter& unit : env.enemyUnits()) strike(env, unit, {{0, 1}});
    });
    // Burning is tried 33 ms after the blow, with a separate test against each unit's own
    // resistance. The enemies are fetched anew here, not carried over from the strike.
    a4.at(3600 + blows, [](ActionEnv& env) {
      for (BattleFighter& unit : env.enemyUnits())
        if (affects(env, unit, 0.3)) applyBuffBurning(env, unit);
    });
  }

  // ---- the plainer forms, which hit fewer enemies

  auto& zero3 = library.skill("SK_H047_A3_ZERO").action("main", 2067 + runtime);
  zero3.at(0, [](ActionEnv& env) { attackTarget(env, "skill3", -0.7); });
  // Uses the same gusts as the full form, but only on the target's column.
  zero3.at(633 + runtime, [](ActionEnv& env) { strikeAll(env, targetColumn(env), kGusts); });

  auto& zero4 = library.skill("SK_H047_A4_ZERO").action("main", 4467 + blows).cutIn("1#SK_H047_A4");
  zero4.at(begin, [](ActionEnv& env) {
    env.applyGrabEffect();
    attackTarget(env, "skill4", -0.7);
  });
  // The whole blow falls on the main target in one hit, and no burning follows.
  zero4.at(3567 + blows, [](ActionEnv& env) { strike(env, env.target(), {{0, 1}}); });
}
