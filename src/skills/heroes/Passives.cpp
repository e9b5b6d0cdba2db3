#include "skills/SkillFamily.h"

// Heroes who fight with the kit of another, but for a passive of their own.
namespace {

double factorOf(const ActionEnv& env) { return env.setting("PassiveFactor"); }

// H002 and H004 have gear that adds to their rates.
void leadTheTeam(ActionEnv& env) {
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
  BattleFighter& striker = *env.event().actor;
  if (affects(env, striker, factorOf(env))) applyBuffNumb(env, striker);
}

void maimTarget(ActionEnv& env, BattleFighter& target) { applyBuffMaim(env, target, factorOf(env)); }

void rouseTheFleet(ActionEnv& env) {
  for (BattleFighter& unit : livingFriends(env)) {
    applyBuffFightingSpirit(env, unit);
    env.applyRP(unit, factorOf(env));
  }
}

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

  answerOwnSkill(passive("SK_H002_Passive", 0.08), "passive", kUnique, leadTheTeam);
  answerOwnSkill(passive("SK_H004_Passive", 0.2), "passive", kUnique, onTarget<takePrize>);

  SkillPrototype& forge = passive("SK_H009_Passive", 0.2);
  answerOwnSkill(forge, "passive1", kCard, onTarget<meltTarget>);
  answerOwnSkill(forge, "passive2", kUnique, onTarget<meltTarget>);

  SkillPrototype& timing = passive("SK_H010_Passive", 0.2);
  answerOwnSkill(timing, "passive1", SkillTrigger::kBeforeUniqueSkill, findTheMoment);
  answerOwnSkill(timing, "passive2", SkillTrigger::kBeforeDebutSkill, findTheMoment);

  SkillPrototype& letters = passive("SK_H026_Passive", 0.05);
  answerOwnSkill(letters, "passive1", kCard, onTarget<cutTarget>);
  answerOwnSkill(letters, "passive2", kUnique, onTarget<deepenCuts>);

  SkillPrototype& hide = passive("SK_H028_Passive", 0.2);
  answerWhenAimedAt(hide, "passive1", kCard, numbStriker);
  answerWhenAimedAt(hide, "passive2", kUnique, numbStriker);

  SkillPrototype& conscience = passive("SK_H051_Passive", 0.4);
  answerOwnSkill(conscience, "passive1", kCard, onTarget<maimTarget>);
  answerOwnSkill(conscience, "passive2", kUnique, onTarget<maimTarget>);

  answerOwnSkill(passive("SK_H061_Passive", 50), "passive", kUnique, rouseTheFleet);
}
