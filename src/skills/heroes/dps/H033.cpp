#include "skills/SkillKit.h"

// A kit of pale fire. It gives rage to friends. In the awakened form and at the debut, it burns the rage of enemies.
namespace {

// The effect is doubled if the hero's second potential has been broken through.
void quickenRage(ActionEnv& env) {
  const std::vector<int>& potentials = env.actor().getData().heroPotentialList;
  const bool isDoubled = potentials.size() >= 2 && potentials[1] == 1;
  applyToAll(env, env.friendUnits(),
             {.display = "RPSpeedUp",
              .times = endRounds(99),
              .group = "RPSPEEDUP",
              .limit = 1,
              .tags = {"H033P"},
              .effects = {raises(kAttrRprecvrate, env.setting("PassiveFactor") * (isDoubled ? 2 : 1))}});
}

void flickSparks(ActionEnv& env) { strike(env, env.target(), {{0, 0.1}, {167, 0.1}, {267, 0.1}, {400, 0.7}}); }

// The fire runs across the columns from the third to the first, so it reaches them at different times.
void sendWisp(ActionEnv& env) {
  constexpr int kArrival[] = {533, 200, 33};
  for (BattleFighter& unit : targetAlone(env)) {
    strike(env, unit, {{0, 0.5}, {1000, 0.5}});
    env.delayCall(kArrival[unit.getColumn() - 1], [&unit](ActionEnv& later) { later.paleFire(unit, 800); });
  }
}

void shareRage(ActionEnv& env) {
  env.applyRP(env.actor(), 100);
  for (BattleFighter& unit : env.randomN(1, env.friendUnits())) env.applyRP(unit, 100);
}

void layBareAndScorch(ActionEnv& env) {
  auto layBare = [&](Name display, Name group, Attribute rate, double value) {
    env.applyBuff(env.target(), {.display = display,
                                 .times = endRounds(2),
                                 .group = group,
                                 .limit = 1,
                                 .tags = {"DEBUFF", group},
                                 .effects = {lowers(rate, value * strengthOf(env))}});
  };
  layBare("DefDown", "H033DEFDOWN", kAttrDefrate, 0.2);
  layBare("UnHurtRateDown", "H033UNHURTRATEDOWN", kAttrUnhurtrate, 0.1);
  strikeAll(env, targetAlone(env),
            {{0, 0.05},
             {67, 0.05},
             {200, 0.05},
             {333, 0.05},
             {467, 0.05},
             {600, 0.05},
             {767, 0.1},
             {900, 0.1},
             {1067, 0.1},
             {1233, 0.1},
             {1367, 0.1},
             {1533, 0.1},
             {1733, 0.1}});
}

// ---- the pyre on a column

struct Pyre {
  int burnings;
  double moreOnTheCalm;  // how much more damage an enemy without rage takes, as a share
  Name sectDisplay;
};

// The chance is a quarter for each burning buff on the unit. This buff counts as one, too.
void bringRetribution(ActionEnv& env, const UnitValues& hero, BattleFighter& unit) {
  if (!env.probTest(env.countBuffs(unit, "BURNING") * 0.25)) return;
  const double damage = hero[kAttrAtk] * 0.3 * (1 + hero[kAttrEffectstrg]);
  env.applyBuff(unit, {.display = "Retribution",
                       .duration = 16000,
                       .tags = {"DEBUFF", "DOT", "RETRIBUTION", "BURNING"},
                       .effects = {periodHPDamage("RETRIBUTION", damage, {.interval = 4000}),
                                   periodRPDamage("RPBURNING", 200, {.interval = 4000})}});
}

void lightPyre(ActionEnv& env, const Pyre& pyre) {
  const UnitValues hero = env.loadUnit(env.actor());
  for (BattleFighter& unit : targetColumn(env)) {
    applyBuffBurning(env, unit, pyre.burnings);
    bringRetribution(env, hero, unit);
    strike(env, hero, unit, {{0, 1}}, 1 + (1000 - unit.getRage().getRp()) / 1000 * pyre.moreOnTheCalm);
  }
  // The buff has the tag "DEBUFF", so skills that clear debuffs take it away, too.
  applyToAll(env, env.friendUnits() & env.underSect("SECT5"),
             {.display = pyre.sectDisplay,
              .duration = kLongBuffMs,
              .group = "EFFECTSTRGUPB",
              .limit = 1,
              .tags = {"DEBUFF", "EFFECTSTRGUP", "EFFECTSTRGUPB"},
              .effects = {raises(kAttrEffectstrg, 0.2 * (1 + hero[kAttrEffectstrg]))}});
}

}  // namespace

void addSkillsOfH033(SkillLibrary& library) {
  const int runtime = library.runtime;
  const int begin = library.cutintime, blows = begin + runtime;  // in ms: when the cut-in ends, when the blows begin

  auto& passive = library.skill("SK_H033_Passive").setting("PassiveFactor", 0.05);
  passive.action("passive1").triggeredBy(SkillTrigger::kSelfEnter).at(0, quickenRage);

  auto& a1 = library.skill("SK_H033_A1").action("main", 2000 + runtime);
  a1.at(0, [](ActionEnv& env) { attackTarget(env, "skill1", -1.8); });
  a1.at(200 + runtime, [](ActionEnv& env) { strike(env, env.target(), {{0, 0.3}, {1000, 0.7}}); });
  a1.at(367 + runtime, [](ActionEnv& env) { env.paleFire(env.target(), 1333); });

  auto addSecondCard = [&](const char* name, SkillStep sparks) {
    auto& card = library.skill(name).action("main", 2034 + runtime);
    card.at(0, [](ActionEnv& env) { attackTarget(env, "skill2", -1.9); }).at(767 + runtime, sparks);
  };
  addSecondCard("SK_H033_A2", [](ActionEnv& env) {
    env.applyRP(env.actor(), 100);
    if (affects(env, env.target(), 0.2)) applyBuffBurning(env, env.target());
    flickSparks(env);
  });

  auto& a3 = library.skill("SK_H033_A3").action("main", 2000 + runtime);
  a3.at(0, [](ActionEnv& env) {
    env.assignRoles(env.target(), "targetlow");
    performAt(env, env.target(), "skill3", -1.8);
  });
  a3.at(300 + runtime, sendWisp).at(1200 + runtime, shareRage);

  auto& a4 = library.skill("SK_H033_A4").action("main", 2600 + blows).cutIn("1#SK_H033_A4");
  a4.at(begin, [](ActionEnv& env) { attackTarget(env, "skill4", -1.5); });
  a4.at(800 + blows, layBareAndScorch);
  a4.at(867 + blows, [](ActionEnv& env) {
    for (BattleFighter& unit : targetAlone(env)) env.paleFire(unit, 1600);
  });

  auto addPyre = [&](const char* name, SkillStep light) {
    auto& pyre = library.skill(name).action("main", 2000 + blows).cutIn("1#SK_H033_A4");
    pyre.at(begin, [](ActionEnv& env) { attackColumn(env, "skill4", -1.35); }).at(1333 + blows, light);
  };
  for (const char* name : {"SK_H033_A4_Awaken", "SK_H033_A4_AwakenDebut"})
    addPyre(name,
            [](ActionEnv& env) { lightPyre(env, {.burnings = 2, .moreOnTheCalm = 0.15, .sectDisplay = "DefUp"}); });
  addPyre("SK_H033_A4_Debut",
          [](ActionEnv& env) { lightPyre(env, {.burnings = 1, .moreOnTheCalm = 0, .sectDisplay = "EffectStrgUp"}); });

  // ---- the plainer forms, for regular attacks and for enemies in the campaign

  auto& zero1 = library.skill("SK_H033_A1_ZERO").action("main", 2034 + runtime);
  zero1.at(0, [](ActionEnv& env) { attackTarget(env, "skill1", -0.7); });
  zero1.at(266 + runtime, [](ActionEnv& env) {
    strike(env, env.target(), {{0, 0.1}, {200, 0.1}, {800, 0.1}, {866, 0.7}});
  });

  addSecondCard("SK_H033_A2_ZERO", flickSparks);

  auto& zero3 = library.skill("SK_H033_A3_ZERO").action("main", 2500 + runtime);
  zero3.at(0, [](ActionEnv& env) { attackTarget(env, "skill3", -0.7); });
  zero3.at(500 + runtime, [](ActionEnv& env) {
    strike(env, env.target(), {{0, 0.2}, {433, 0.2}, {767, 0.2}, {900, 0.4}});
  });

  addPyre("SK_H033_A4_ZERO", [](ActionEnv& env) { strikeAll(env, targetColumn(env), {{0, 1}}); });
}
