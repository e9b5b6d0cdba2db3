/*
 * Registers a hero who attacks from behind cover. The passive gives an immunity buff on entry, and
 * its second action decides at the end of a round whether the buff must go. stalk picks the prey
 * and stores it in Prey; throwFans, wearDown and finishOff read it, so stalk has to run first in
 * the same action. SK_H107_A4 wears the prey down without killing it and then finishes it off if
 * little health is left, while its other forms dance twelve blows, some of them strengthening the
 * team.
 */
#include <algorithm>

#include "skills/SkillKit.h"

// Behind the front row, the hero can't be hurt until no friend stands in front. Strikes the back row, and finishes off
// weakened enemies.
namespace {

// Group, tag and key for dispelBuff in one, so checkCover can take away what takeCoverAndSilence
// gave.
constexpr Name kCover = "H107NOHURT";

void takeCoverAndSilence(ActionEnv& env) {
  // One buff holds both the immunity and the attack raise, so losing cover ends both. With a
  // strength of 2 the raise is 0.075 * 2 = 0.15.
  if (env.actor().getRow() > 1)
    env.applyBuff(env.actor(), {.display = "NeverDie",
                                .times = endRounds(99),
                                .group = kCover,
                                .limit = 1,
                                .tags = {"BUFF", kCover, "NEVERDIE"},
                                .effects = {damageImmunity(),
                                            raises(kAttrAtkrate, env.setting("PassiveFactor") * strengthOf(env))}});
  for (BattleFighter& unit : env.randomN(1, env.enemyUnits() & env.backRow())) applyBuffSilence(env, unit);
}

void checkCover(ActionEnv& env) {
  // Friends in other columns don't count. The check runs when a round ends, so cover outlasts the
  // fall of the friend in front until then.
  if ((env.friendUnits() & env.colOf(env.actor()) & env.frontRow()).empty()) env.dispelBuff(env.actor(), kCover);
}

// ---- blows on the back row

struct Prey {
  BattleFighter* unit;
};

// If the enemies have no front row, the hero keeps to a target that is alone in its column.
void stalk(ActionEnv& env, const char* clip) {
  const bool keepsToTarget = targetColumn(env).size() <= 1 && (env.enemyUnits() & env.frontRow()).empty();
  if (keepsToTarget) env.assignRoles(env.target(), "target");
  BattleFighter& prey = keepsToTarget ? env.target() : searchBackRow(env);
  env.locals<Prey>().unit = &prey;
  performAt(env, prey, clip, -1.8);
}

void throwFans(ActionEnv& env) {
  BattleFighter& prey = *env.locals<Prey>().unit;
  strike(env, prey,
         {{0, 0.11},
          {133, 0.09},
          {267, 0.13},
          {367, 0.105},
          {500, 0.095},
          {600, 0.13},
          {700, 0.11},
          {800, 0.09},
          {1000, 0.14}});
  if (prey.getRow() > 1) applyBuffSilence(env, prey);
}

// The damage grows with the health that the prey has lost, but is less than the health that is left.
void wearDown(ActionEnv& env) {
  BattleFighter& prey = *env.locals<Prey>().unit;
  const UnitValues values = env.loadUnit(prey);
  Damage damage = env.evalDamage(env.loadUnit(env.actor()), values);
  const double wounds = prey.getHealth().getMaxHp() - values.hp;
  // Takes the least of three limits. With 10000 maximum health, 8000 left and a damage of 1000,
  // they are 5000, 1000 + 0.6 * 2000 = 2200 and 7999, so 2200 is dealt. With 4000 left they are
  // 5000, 4600 and 3999, so the prey keeps 1. The inner max stops the damage from turning negative
  // when the health is below 1.
  damage.val = std::min({damage.val * 5, damage.val + 0.6 * wounds, std::max(values.hp - 1, 0.0)});
  env.applyHPMultiDamage(prey, damage,
                         {{0, 0.11},
                          {400, 0.09},
                          {533, 0.13},
                          {1167, 0.105},
                          {1367, 0.095},
                          {1533, 0.13},
                          {1700, 0.11},
                          {1867, 0.09},
                          {2067, 0.14}});
}

void finishOff(ActionEnv& env) {
  BattleFighter& prey = *env.locals<Prey>().unit;
  const HealthComponent& health = prey.getHealth();
  const double threshold = env.hasBuff(env.actor(), "EQUIPURH107") ? 0.3 : 0.2;
  // Exactly at the threshold the prey is spared: with 0.2, a ratio of 0.2 gets away and 0.19
  // doesn't.
  if (prey.isMarked("H007NOKILL") || health.getHpRatio() >= threshold) return;
  // At least 9999999, and more only if health and shield together exceed that. The shield is read
  // before it is dispelled.
  const double blow = std::max(health.getHp() + health.getShield(), 9999999.0);
  // Buffs go before the blow. A cover like the one above has the tag BUFF, so its immunity goes
  // with them.
  env.dispelBuff(prey, "BUFF");
  env.dispelBuff(prey, "SHIELD");
  env.applyFinishingBlow(prey, blow);
}

void letSectAbsorb(ActionEnv& env) {
  applyToAll(env, env.friendUnits() & env.marked("SECT4"),
             {.display = flowerDisplay(env),
              .times = endRounds(2),
              .group = "H107FLOWER",
              .limit = 1,
              .tags = {"BUFF", "H107FLOWER"},
              .effects = {raises(kAttrAbsorption, 0.2 * strengthOf(env))}});
}

// ---- the dance of twelve blows

void danceTwelveBlows(ActionEnv& env) {
  strike(env, env.target(),
         {{0, 0.05},
          {100, 0.05},
          {200, 0.05},
          {333, 0.05},
          {467, 0.05},
          {633, 0.05},
          {733, 0.05},
          {933, 0.05},
          {1067, 0.05},
          {1267, 0.05},
          {1600, 0.05},
          {1833, 0.45}});
}

// Without a group, several of these buffs add up.
void inspireTeam(ActionEnv& env, double value, Name group = {}) {
  BuffConfig buff = {.display = "EffectStrgUp",
                     .times = endCombos(2, BuffTimingFilter::actorSide(env.actor().getSide())),
                     .group = group,
                     .limit = group.empty() ? 0 : 1,
                     .tags = {"BUFF", "EFFECTSTRGUP"},
                     .effects = {raises(kAttrEffectstrg, value)}};
  if (!group.empty()) buff.tags.add(group);
  applyToAll(env, env.friendUnits(), buff);
}

void inspireTeamTwice(ActionEnv& env) {
  const double strength = strengthOf(env);  // loaded before the hero's own effect strength rises
  // At a strength of 1.5 the two raises are 0.06 and 0.15. The first can add up when the skill is
  // used again, the second is held to one.
  inspireTeam(env, 0.04 * strength);
  inspireTeam(env, 0.1 * strength, "EFFECTSTRGUPA");
}

}  // namespace

void addSkillsOfH107(SkillLibrary& library) {
  const int runtime = library.runtime;
  const int begin = library.cutintime, blows = begin + runtime;  // in ms: when the cut-in ends, when the blows begin

  auto& passive = library.skill("SK_H107_Passive").setting("PassiveFactor", 0.075);
  passive.action("passive1").triggeredBy(SkillTrigger::kSelfEnter).at(0, takeCoverAndSilence);
  passive.action("passive2").triggeredBy(SkillTrigger::kRoundEnded).at(0, checkCover);

  auto& a1 = library.skill("SK_H107_A1").action("main", 1833 + runtime);
  a1.at(0, [](ActionEnv& env) { attackTarget(env, "skill1", -1.8); });
  a1.at(300 + runtime, [](ActionEnv& env) {
    strike(env, env.target(), {{0, 0.1}, {167, 0.12}, {333, 0.13}, {500, 0.15}, {667, 0.11}, {833, 0.09}, {1000, 0.3}});
  });

  // The reference in the return type lets callers chain further steps onto the registered action;
  // a deduced type would drop it. The plainer second card uses the same blows without the rage.
  auto addSecondCard = [&](const char* name) -> BattleSkillAction& {
    auto& card = library.skill(name).action("main", 1900 + runtime);
    card.at(0, [](ActionEnv& env) { attackTarget(env, "skill2", -0.55); });
    return card.at(200 + runtime, [](ActionEnv& env) {
      strike(env, env.target(), {{0, 0.15}, {200, 0.15}, {400, 0.15}, {633, 0.15}, {767, 0.15}, {1233, 0.25}});
    });
  };
  addSecondCard("SK_H107_A2").at(200 + runtime, gainRage<100>);

  auto& a3 = library.skill("SK_H107_A3").action("main", 3167 + runtime);
  a3.at(0, [](ActionEnv& env) { stalk(env, "skill3"); });
  a3.at(300 + runtime, throwFans).at(1300 + runtime, gainRage<100>);

  // This cut-in has a length of its own, so begin and blows don't apply to it.
  const int flowerBegin = library.flowercutintime, flowerBlows = flowerBegin + runtime;
  auto& a4 = library.skill("SK_H107_A4").action("main", 4000 + flowerBlows + library.flowerprotect);
  a4.cutIn("4#SK_H107_A4").at(flowerBegin, [](ActionEnv& env) { stalk(env, "skill4"); });
  // The last part of wearDown lands at 300 + 2067 = 2367, so finishOff at 2400 judges the health
  // that is left after it. Moved earlier, it would judge too soon.
  a4.at(300 + flowerBlows, wearDown).at(2400 + flowerBlows, finishOff).at(4000 + flowerBlows, letSectAbsorb);

  auto addDance = [&](const char* name, const char* cutIn) -> BattleSkillAction& {
    auto& dance = library.skill(name).action("main", 3800 + blows).cutIn(cutIn);
    dance.at(begin, [](ActionEnv& env) { attackTarget(env, "skill4", -0.6); });
    return dance.at(967 + blows, danceTwelveBlows);
  };
  for (const char* name : {"SK_H107_A4_Awaken", "SK_H107_A4_AwakenDebut"})
    addDance(name, "1#SK_H018_A4").at(967 + blows, inspireTeamTwice);
  // This raise has a group, unlike the same 0.04 in inspireTeamTwice, so it doesn't add up.
  addDance("SK_H107_A4_Debut", "1#SK_H018_A4").at(967 + blows, [](ActionEnv& env) {
    inspireTeam(env, 0.04 * strengthOf(env), "EFFECTSTRGUPH035");
  });

  // ---- the plainer forms, for regular attacks and for enemies in the campaign

  auto& zero1 = library.skill("SK_H107_A1_ZERO").action("main", 1333 + runtime);
  zero1.at(0, [](ActionEnv& env) { attackTarget(env, "skill1", -0.55); });
  zero1.at(167 + runtime, [](ActionEnv& env) {
    strike(env, env.target(), {{0, 0.25}, {133, 0.25}, {400, 0.25}, {666, 0.25}});
  });

  addSecondCard("SK_H107_A2_ZERO");

  auto& zero3 = library.skill("SK_H107_A3_ZERO").action("main", 1734 + runtime);
  // Goes to the target as it stands, without stalk, so no prey is stored and throwFans can't be
  // used here.
  zero3.at(0, [](ActionEnv& env) { attackTarget(env, "skill3", -1.2); });
  zero3.at(633 + runtime, [](ActionEnv& env) {
    strike(env, env.target(), {{0, 0.2}, {200, 0.2}, {567, 0.35}, {733, 0.25}});
  });

  addDance("SK_H107_A4_ZERO", "1#SK_H035_A4");
}
