/*
 * Builds the buffs that cost a fighter health each round: burning, bleeding, poison and raging
 * fire. The damage is worked out once, when the buff is applied, and stays the same even if the
 * owner's attack or the target's health changes later. Functions that take an `attacker` use
 * values loaded earlier, while the others read the owner as they are now. Variants of one kind
 * share a group, so their buffs count together.
 */
#include <algorithm>

#include "skills/SkillKit.h"

namespace {

constexpr Name kBurningGroup = "BURNING", kBleedingGroup = "BLEEDING", kPoisonGroup = "POISON";

double atkOf(const ActionEnv& env) { return env.actor().getAttributes()[kAttrAtk]; }

// Returns by how much the owner's bonus and the target's resistance change the damage of this kind.
double hurtFactor(const ActionEnv& env, Attribute hurt, const BattleFighter& target, Attribute unhurt) {
  return 1 + env.actor().getAttributes()[hurt] - target.getAttributes()[unhurt];
}

// All copies come from one config and so deal the same damage. If `times` is 0 or less, nothing is
// applied.
void applyTimes(ActionEnv& env, BattleFighter& target, const BuffConfig& buff, int times) {
  for (int i = 0; i < times; ++i) env.applyBuff(target, buff);
}

// One buff both lowers the defence and deals the damage, so the two end together.
BuffConfig burning(double damage, double defDown, int rounds) {
  return {.display = "Burn",
          .times = endRounds(rounds),
          .group = kBurningGroup,
          .limit = 3,
          .tags = {"DEBUFF", "DOT", "DEFDOWN", "BURNING"},
          .effects = {lowers(kAttrDefrate, defDown), periodHPDamage(kBEBurning, damage)}};
}

BuffConfig bleeding(const BuffEffect& damage, int rounds, int limit = 5) {
  return {.display = "Blood",
          .times = endRounds(rounds),
          .group = kBleedingGroup,
          .limit = limit,
          .tags = {"DEBUFF", "DOT", "BLEEDING"},
          .effects = {damage}};
}

}  // namespace

void applyBuffBurning(ActionEnv& env, BattleFighter& target, int times, int rounds) {
  const double strength = strengthOf(env);
  // With an attack of 1000, an effect strength of 0.5 and a factor of 0.8, each buff deals 1000 *
  // 0.4 * 1.5 * 0.8 = 480 and lowers the defence rate by 0.3.
  const double hurt = std::max(hurtFactor(env, kAttrBurninghurt, target, kAttrBurningunhurt), 0.1);
  applyTimes(env, target, burning(atkOf(env) * 0.4 * strength * hurt, 0.2 * strength, rounds), times);
}

void applyBurning(ActionEnv& env, const UnitValues& attacker, BattleFighter& target, int times) {
  // The same attacker deals 1000 * 0.2 * 1.5 = 300 here and lowers the defence rate by 0.15. The
  // owner in `env` plays no part in the amounts.
  const double strength = 1 + attacker[kAttrEffectstrg];
  applyTimes(env, target, burning(attacker[kAttrAtk] * 0.2 * strength, 0.1 * strength, 3), times);
}

void applyBuffBleeding(ActionEnv& env, BattleFighter& target, int times, int rounds) {
  // The lower bound keeps a resistant target bleeding: with no bonus and a resistance of 1.2, the
  // factor would be -0.2 and becomes 0.1. An attack of 1000 without effect strength then deals 40.
  const double hurt = std::max(hurtFactor(env, kAttrBleedhurt, target, kAttrBleedunhurt), 0.1);
  const double damage = atkOf(env) * 0.4 * strengthOf(env) * hurt;
  applyTimes(env, target, bleeding(periodHPDamage(kBEBleeding, damage, {.ignoresShield = true}), rounds), times);
}

void applyBleeding(ActionEnv& env, const UnitValues& attacker, BattleFighter& target) {
  // An attack of 1000 and an effect strength of 0.5 give 600, whatever the target's resistance to
  // bleeding.
  const double damage = attacker[kAttrAtk] * 0.4 * (1 + attacker[kAttrEffectstrg]);
  env.applyBuff(target, bleeding(periodHPDamage(kBEBurning, damage), 2));
}

void applyBuffSpecialBleeding(ActionEnv& env, BattleFighter& target, double unhurtDown, double wound,
                              double critstrgDown) {
  const double hurt = std::max(hurtFactor(env, kAttrBleedhurt, target, kAttrBleedunhurt), 0.1);
  const double damage = atkOf(env) * 0.2 * strengthOf(env) * hurt;
  // One friend with this buff is enough to lift the limit of the bleeding group from 5 to 999 for
  // the new buff.
  const bool isUnlimited = !(env.friendUnits() & env.hasBuff("UNLIMITEDLAYER")).empty();
  env.applyBuff(target, bleeding(periodHPDamage(kBEBurning, damage), 2, isUnlimited ? 999 : 5));
  // Has a group of its own, so it takes no place in the bleeding group and is limited to 1.
  if (unhurtDown > 0) {
    env.applyBuff(target, {.display = "SorvaneUnHurtDown",
                           .times = endRounds(2),
                           .group = "BLEEDINGUNHURT",
                           .limit = 1,
                           .tags = {"DEBUFF", "DOT", "BLEEDING", "UNHURTDOWN"},
                           .effects = {lowers(kAttrUnhurtrate, unhurtDown)}});
  }
  // `wound` is only a switch; its size isn't used. Without a `critstrgDown` above 0, the buff is a
  // mere mark that other skills can look for.
  if (wound > 0) {
    env.applyBuff(target, {.display = "SorvaneInjured",
                           .times = endRounds(2),
                           .group = "INJURED",
                           .limit = 1,
                           .tags = {"DEBUFF", "DOT", "INJURED", "SORVANEINJUREDTAG"},
                           .effects = {critstrgDown > 0 ? lowers(kAttrCritstrg, critstrgDown) : markEffect()}});
  }
}

void addBuffBleeding(ActionEnv& env, BattleFighter& target) {
  // Adds one buff that lasts three rounds, the defaults of `applyBuffBleeding`.
  if (env.hasBuff(target, "BLEEDING")) applyBuffBleeding(env, target);
}

void addBuffSpecialBleeding(ActionEnv& env, BattleFighter& target, double unhurtDown, double wound,
                            double critstrgDown) {
  if (env.hasBuff(target, "BLEEDING")) applyBuffSpecialBleeding(env, target, unhurtDown, wound, critstrgDown);
}

void applyBuffPoison(ActionEnv& env, BattleFighter& target, int rounds) {
  const double atk = atkOf(env);
  const double lostHp = target.getHealth().getMaxHp() - target.getHealth().getHp();
  // A target that lost 2000 health, hit by an attack of 1000 with no bonuses on either side, loses
  // 300 + 400 = 700 each round.
  const double damage =
      (lostHp * 0.15 + 0.4 * atk) * strengthOf(env) * hurtFactor(env, kAttrPoisonhurt, target, kAttrPoisonunhurt);
  env.applyBuff(target, {.display = "Poison",
                         .times = endRounds(rounds),
                         .group = kPoisonGroup,
                         .limit = 3,
                         .tags = {"DEBUFF", "DOT", "POISON"},
                         .effects = {periodHPDamage("POISON", std::min(damage, atk * 3))}});
  // Kept apart from the damage, so that up to three poisons hinder healing by 0.9 once, not three
  // times.
  env.applyBuff(target, {.times = endRounds(rounds),
                         .group = "POISONHEAL",
                         .limit = 1,
                         .tags = {"DEBUFF", "DOT", "POISONHEAL"},
                         .effects = {lowers(kAttrBecuredrate, 0.9)}});
}

// Goes by the lost health alone, so a target at full health takes no damage from it. With 20000
// lost and no bonuses, it is 400; the cap is twice the attack.
void applyBuffPoisonS(ActionEnv& env, BattleFighter& target, int rounds) {
  const double lostHp = target.getHealth().getMaxHp() - target.getHealth().getHp();
  const double damage = lostHp * 0.02 * strengthOf(env) * hurtFactor(env, kAttrPoisonhurt, target, kAttrPoisonunhurt);
  env.applyBuff(target, {.display = "Poison",
                         .times = endRounds(rounds),
                         .group = kPoisonGroup,
                         .limit = 1,
                         .tags = {"DEBUFF", "DOT", "POISONS"},
                         .effects = {periodHPDamage("POISON", std::min(damage, atkOf(env) * 2))}});
}

void applyRagingFire(ActionEnv& env, BattleFighter& target, double chance) {
  // Neither the owner's attack nor their effect strength counts. At 10000 health, the damage is
  // 500, or 250 for a myth boss.
  const double damage = target.getHealth().getHp() * 0.05 * (target.isMarked("MYTHBOSS") ? 0.5 : 1);
  if (!env.probTest(chance)) return;
  env.applyBuff(target, {.display = "RagingFire",
                         .times = endRounds(2),
                         .group = "RAGINGFIRE",
                         .limit = 3,
                         .tags = {"DEBUFF", "DOT", "RAGINGFIRE"},
                         .effects = {periodHPDamage("RAGINGFIRE", damage)}});
}
