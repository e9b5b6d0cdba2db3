/*
 * Builds buffs that change a fighter's attributes, and shields. The usual path is to fill a
 * `BuffConfig` with its duration, tags and effects, and to hand it to `env.applyBuff`; `group` and
 * `limit` say which buffs count together, and up to what number. Amounts that depend on the
 * owner's effect strength are worked out at the time of the call and go into the effect as plain
 * numbers.
 */
#include "skills/SkillKit.h"

namespace {

double effectStrengthOf(const ActionEnv& env) { return env.actor().getAttributes()[kAttrEffectstrg]; }

// The buff lasts for one action of the owner. Friends may finish actions meanwhile, which don't count.
void applyForOneAction(ActionEnv& env, BattleFighter& target, Name display, const BuffEffect& effect) {
  env.applyBuff(target, {.display = display,
                         .times = actions(1, BuffTimingFilter::actor(env.actor())),
                         .tags = {"UNDISPEL"},
                         .effects = {effect}});
}

}  // namespace

void applyToAll(ActionEnv& env, Units units, const BuffConfig& buff) {
  for (BattleFighter& unit : units) env.applyBuff(unit, buff);
}

void hardenOwner(ActionEnv& env) {
  env.applyBuff(env.actor(), {.display = "UnHurtRateUp",
                              .duration = kLongBuffMs,
                              .group = "UNHURTRATEUPA",
                              .limit = 1,
                              .tags = {"BUFF", "UNHURTRATEUP", "UNHURTRATEUPA"},
                              .effects = {raises(kAttrUnhurtrate, 0.1 * strengthOf(env))}});
}

void applyBuffOverLord(ActionEnv& env, BattleFighter& target, int times) {
  // The owner's values are loaded once, so all buffs of this call start from the same ones, even
  // if the target is the owner.
  const UnitValues actor = env.loadUnit(env.actor());
  for (int i = 0; i < times; ++i) env.applyOverLord(actor, target);
}

// Adds up the "OSKE" buffs of all friends. With 5 of them and an effect strength of 0.5, the
// critical rate rises by 5 * 0.02 * 1.5 = 0.15. With none, the buff is still applied, but raises
// the rate by 0.
void sharpenByOverLords(ActionEnv& env) {
  int stacks = 0;
  for (BattleFighter& unit : env.friendUnits()) stacks += env.countBuffs(unit, "OSKE");
  env.applyBuff(env.actor(), {.display = "CritRateUp",
                              .times = actions(1, BuffTimingFilter::actor(env.actor())),
                              .tags = {"BUFF", "CRITRATEUP"},
                              .effects = {raises(kAttrCritrate, stacks * 0.02 * strengthOf(env))}});
}

// Uses the bare effect strength, not 1 plus it as `hardenOwner` does: at 0.5, one buff lowers the
// rate by 0.05.
void applyBuffMark(ActionEnv& env, BattleFighter& target, int rounds) {
  env.applyBuff(target, {.display = "UnHurtRateDown",
                         .times = endRounds(rounds),
                         .group = "UNHURTRATEDOWN",
                         .limit = 3,
                         .tags = {"DEBUFF", "UNHURTRATEDOWN"},
                         .effects = {lowers(kAttrUnhurtrate, 0.1 * effectStrengthOf(env))}});
}

void applyBuffBloodCurse(ActionEnv& env, BattleFighter& target) {
  env.setSect(target, "SECT6");  // for good: it outlives the curse
  BuffConfig curse = {.display = "BloodCurse",
                      .group = "BLOODCURSE",
                      .limit = 5,
                      .tags = {"DEBUFF", "HURTRATEDOWN", "UNHURTRATEDOWN", "BLOODCURSE"}};
  // All of these attributes fall by the same amount: 0.015 at an effect strength of 0.5. They are
  // gathered in one buff, so that a curse counts once towards the limit of 5, and the owner's
  // strength is read before the curse can change it.
  for (Attribute attribute :
       {kAttrAtkrate, kAttrDefrate, kAttrCritrate, kAttrBlockrate, kAttrUnblockrate, kAttrUncritrate, kAttrBlockstrg,
        kAttrCritstrg, kAttrEffectstrg, kAttrEffectrate, kAttrUneffectrate})
    curse.effects.push_back(lowers(attribute, 0.01 * (1 + effectStrengthOf(env))));
  env.applyBuff(target, curse);
}

// The two rates become separate buffs, so either can be given without the other. Both carry the
// tag "DEFUP".
void applyBuffShieldAddAttr(ActionEnv& env, BattleFighter& target, double reflection, double unhurtrate) {
  if (reflection > 0) {
    env.applyBuff(target, {.display = "DefUp",
                           .times = endRounds(3),
                           .tags = {"BUFF", "DEFUP"},
                           .effects = {raises(kAttrReflection, reflection)}});
  }
  if (unhurtrate > 0) {
    env.applyBuff(target, {.display = "UnHurtRateUp",
                           .times = endRounds(3),
                           .tags = {"BUFF", "DEFUP"},
                           .effects = {raises(kAttrUnhurtrate, unhurtrate)}});
  }
}

void applyFireCrit(ActionEnv& env, BattleFighter& target, double critrate) {
  applyForOneAction(env, target, "FireCrit", raises(kAttrCritrate, critrate));
}

void applyIgnoreDef(ActionEnv& env, BattleFighter& target, double defweaken) {
  applyForOneAction(env, target, "IgnoreDef", raises(kAttrDefweaken, defweaken));
}

void applyMelt(ActionEnv& env, BattleFighter& target, double chance, double unhurtDown, double unblockDown) {
  // The draw comes before the other checks, so it is made even if the values then rule the melt
  // out.
  if (!env.probTest(chance)) return;
  // A plain melt lowers the attack only. Otherwise a value below 0 cancels the whole melt,
  // including its attack part.
  const bool isPlain = unhurtDown + unblockDown == 0;
  if (!isPlain && (unhurtDown < 0 || unblockDown < 0)) return;
  BuffConfig melt = {.display = "AtkDown",
                     .times = endRounds(3),
                     .group = "MELT",
                     .limit = 1,
                     .tags = {"DEBUFF", "ATKDOWN", "MELT"},
                     .effects = {lowers(kAttrAtkrate, target.isMarked("MYTHBOSS") ? 0.15 : 0.3)}};
  if (!isPlain && unhurtDown > 0) {
    melt.display.add("UnHurtRateDown");
    melt.effects.push_back(lowers(kAttrUnhurtrate, unhurtDown));
  }
  // Unlike the part above, this one adds no display name of its own.
  if (!isPlain && unblockDown > 0) melt.effects.push_back(lowers(kAttrUnblockrate, unblockDown));
  melt.display.add("Melt");
  env.applyBuff(target, melt);
}

// The giver's shield rate enlarges the value: 1000 becomes 1200 at a rate of 0.2.
BuffEffect evalShieldValue(const BattleFighter& giver, double value) {
  return shieldEffect(value * (1 + giver.getAttributes()[kAttrShieldrate]));
}

// Gives three buffs in three groups, so that each has its own limit of 1 and none takes the place
// of another.
void applyBuffFightingSpirit(ActionEnv& env, BattleFighter& target) {
  const BattleFighter& actor = env.actor();
  const double e = effectStrengthOf(env);
  // A fighter counts as underworld by mark or by buff, but only among the owner's friends. A
  // target in this set gets 1.5 times the amounts.
  const Units underworld = env.friendUnits() & (env.marked("UNDERWORLD") | env.hasBuff("UNDERWORLDBUFF"));
  const double factor = (underworld & env.oneself(target)).empty() ? 1 : 1.5;
  // Goes by the owner's maximum health, not the target's. With 10000 health, an effect strength of
  // 0.2 and an underworld target, that is 10000 * 0.1 * 1.5 * 1.2 = 1800, before the owner's
  // shield rate is added.
  env.applyBuff(target, {.times = endRounds(3),
                         .group = "FIGHTSPIRITSHIELD1",
                         .limit = 1,
                         .tags = {"BUFF", "SHIELD"},
                         .effects = {evalShieldValue(actor, actor.getHealth().getMaxHp() * 0.1 * factor * (1 + e))}});
  // Here and in the attack buff, effect strength counts half: 0.1 * 1.5 * 1.1 = 0.165 for the same
  // fighters.
  env.applyBuff(target, {.display = "DQ",
                         .times = endRounds(3),
                         .group = "FIGHTSPIRITREFLECT",
                         .limit = 1,
                         .tags = {"BUFF", "DQ"},
                         .effects = {raises(kAttrReflection, 0.1 * factor * (1 + 0.5 * e))}});
  env.applyBuff(target, {.times = endRounds(3),
                         .group = "H061FIGHTSPIRITATK",
                         .limit = 1,
                         .tags = {"BUFF", "ATKUP"},
                         .effects = {raises(kAttrAtkrate, 0.05 * factor * (1 + 0.5 * e))}});
  // Depends on how many underworld friends there are, whether or not the target is one.
  if (underworld.size() >= 2) env.speak(actor, "SkillEasterEgg_UNDERWORLD", 2000, 100);
}
