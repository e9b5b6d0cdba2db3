/*
 * Adds an effect to the skills of a passive's owner: burns, bleeding, rage, buffs for the team.
 * `passive` stores one number for each skill as PassiveFactor, and the steps read it through
 * `factorOf`. Steps that need a target are written for one fighter and wrapped by `onTarget`, and
 * `onBlows` ties a step to both the card skill and the unique skill. One passive works the other
 * way round and answers skills aimed at its owner.
 */
#include "skills/SkillFamily.h"

// The passive skills of fighters who use another hero's kit for everything else.
namespace {

// The unit depends on the skill: a rate for SK_H002_Passive, a chance for SK_H041_Passive, points
// of rage for SK_H061_Passive.
double factorOf(const ActionEnv& env) { return env.setting("PassiveFactor"); }

// Equipment made for H002 raises this rate, and equipment made for H004 the chance in `takePrize`.
void leadTheTeam(ActionEnv& env) {
  // The equipment's rate is added before the strength multiplies: (0.08 + 0.0125) with a strength
  // of 1.2 gives 0.111.
  const double rate = (factorOf(env) + env.actor().getAttributes()[kAttrH002rate]) * strengthOf(env);
  applyToAll(env, livingFriends(env),
             {.display = "AtkUp",
              .times = endRounds(2),
              .group = "H002CAPTAIN",
              .limit = 1,
              .tags = {"BUFF", "ATKUP"},
              .effects = {raises(kAttrAtkrate, rate)}});
}

void takePrize(ActionEnv& env, BattleFighter& target) {
  applyBuffMythDaze(env, target, factorOf(env) + env.actor().getAttributes()[kAttrH004rate], 0, 1);
}

void meltTarget(ActionEnv& env, BattleFighter& target) { applyMelt(env, target, factorOf(env), 0, 0); }

void findTheMoment(ActionEnv& env) {
  applyFireCrit(env, env.actor(), factorOf(env));
  applyIgnoreDef(env, env.actor(), factorOf(env));
}

void cutTarget(ActionEnv& env, BattleFighter& target) { applyBuffSpecialBleeding(env, target, factorOf(env), 0, 0); }
void deepenCuts(ActionEnv& env, BattleFighter& target) { addBuffSpecialBleeding(env, target, factorOf(env), 0, 0); }

void numbStriker(ActionEnv& env) {
  // Here the event's actor is the one who struck, and `env.actor()` is the owner of the passive.
  // The pointer is used without a check, so this step belongs only to triggers whose event has an
  // actor.
  BattleFighter& striker = *env.event().actor;
  if (affects(env, striker, factorOf(env))) applyBuffNumb(env, striker);
}

void scorchTarget(ActionEnv& env, BattleFighter& target) {
  if (affects(env, target, factorOf(env))) applyBurning(env, env.loadUnit(env.actor()), target);
}

void maimTarget(ActionEnv& env, BattleFighter& target) { applyBuffMaim(env, target, factorOf(env)); }

void rouseTheFleet(ActionEnv& env) {
  for (BattleFighter& unit : livingFriends(env)) {
    applyBuffFightingSpirit(env, unit);
    env.applyRP(unit, factorOf(env));
  }
}

void curseTarget(ActionEnv& env, BattleFighter& target) { applyBuffBloodCurse(env, target); }
void igniteTarget(ActionEnv& env, BattleFighter& target) { applyRagingFire(env, target, factorOf(env)); }
void sickenTarget(ActionEnv& env, BattleFighter& target) { applyBuffPoisonS(env, target); }

// Makes a plain step out of one that needs a target, and does nothing if the event has none. The
// step is a template argument because a `SkillStep` is called with `env` alone.
template <void (*kStep)(ActionEnv&, BattleFighter&)>
void onTarget(ActionEnv& env) {
  if (BattleFighter* target = env.event().target) kStep(env, *target);
}

}  // namespace

void addSkillsOfPassives(SkillLibrary& library) {
  auto passive = [&](const char* script, double factor) -> SkillPrototype& {
    return library.skill(script).setting("PassiveFactor", factor);
  };
  constexpr SkillTrigger kCard = SkillTrigger::kAfterCardSkill, kUnique = SkillTrigger::kAfterUniqueSkill;
  auto onBlows = [&](const char* script, double factor, SkillStep step) {
    SkillPrototype& skill = passive(script, factor);
    answerOwnSkill(skill, "passive1", kCard, step);
    answerOwnSkill(skill, "passive2", kUnique, step);
  };

  answerOwnSkill(passive("SK_H002_Passive", 0.08), "passive", kUnique, leadTheTeam);
  answerOwnSkill(passive("SK_H004_Passive", 0.2), "passive", kUnique, onTarget<takePrize>);
  onBlows("SK_H009_Passive", 0.15, onTarget<meltTarget>);
  onBlows("SK_H041_Passive", 0.3, onTarget<scorchTarget>);
  onBlows("SK_H051_Passive", 0.4, onTarget<maimTarget>);

  SkillPrototype& timing = passive("SK_H010_Passive", 0.2);
  // Answers the triggers before the skill, unlike the other passives here, so that both buffs are
  // in place when the blows land.
  answerOwnSkill(timing, "passive1", SkillTrigger::kBeforeUniqueSkill, findTheMoment);
  answerOwnSkill(timing, "passive2", SkillTrigger::kBeforeDebutSkill, findTheMoment);

  SkillPrototype& letters = passive("SK_H026_Passive", 0.05);
  // The two triggers have different steps, so `onBlows` doesn't fit.
  answerOwnSkill(letters, "passive1", kCard, onTarget<cutTarget>);
  answerOwnSkill(letters, "passive2", kUnique, onTarget<deepenCuts>);

  SkillPrototype& hide = passive("SK_H028_Passive", 0.2);
  answerWhenAimedAt(hide, "passive1", kCard, numbStriker);
  answerWhenAimedAt(hide, "passive2", kUnique, numbStriker);

  answerOwnSkill(passive("SK_H061_Passive", 50), "passive", kUnique, rouseTheFleet);

  // The factor is 0 because `curseTarget`, like `sickenTarget` below, never reads it.
  onBlows("SK_H029_Passive", 0, onTarget<curseTarget>);
  onBlows("SK_H034_Passive", 0.3, onTarget<igniteTarget>);
  onBlows("SK_H055_Passive", 0, onTarget<sickenTarget>);
}
