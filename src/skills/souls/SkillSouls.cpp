/*
 * Registers souls that act before a skill takes effect, so that their buffs already count for it.
 * Some answer the owner's own skills, some answer skills aimed at the owner, and one answers cards
 * played by the whole team. The steps read the target or the acting fighter from the event. The
 * two health souls go through `holdWhile`, so they can be checked again and again without adding
 * up.
 */
#include "skills/souls/SoulKit.h"

// Souls that act just before a card, a unique skill or a debut.
namespace {

void feedOnUnique(ActionEnv& env) {
  BattleFighter &owner = env.actor(), *target = env.event().target;
  // Without a target the whole step is dropped, including the rage for the owner.
  if (!target) return;
  // Both buffs are timed by the owner's actions, also the one on the target, so the two end with
  // the same skill.
  const BuffTimes thisSkill = actions(1, BuffTimingFilter::actor(owner));
  const BuffEffect exposure = lowers(attributeFor(kAttrSkillunhurt, kUniqueSkill), soulValue(env, "CommonFactor2"));
  env.applyBuff(owner, {.times = thisSkill,
                        .tags = {"ABSORPTIONUP", "UNDISPELABLE"},
                        .effects = {raises(kAttrAbsorption, soulValue(env))}});
  env.applyBuff(*target, {.times = thisSkill, .tags = {"ATKUP", "UNDISPELABLE"}, .effects = {exposure}});
  env.applyRP(owner, env.setting("CommonFactor3"));
}

// Health is looked at only when a skill is about to hit the owner. If it falls from 0.8 to 0.3,
// the buff stays until the next such skill and is removed then. At exactly 0.5 the condition
// fails.
void reflectWhileHealthy(ActionEnv& env) {
  holdWhile(env, env.actor().getHealth().getHpRatio() > 0.5,
            {.tags = {"SOULI015STAR4", "REFLECTIONUP", "UNDISPELABLE"},
             .effects = {raises(kAttrReflection, soulValue(env))}});
}

// The mirror of the step above. At exactly half health neither of the two conditions holds.
void absorbWhileWounded(ActionEnv& env) {
  holdWhile(env, env.actor().getHealth().getHpRatio() < 0.5,
            {.tags = {"SOULI016STAR4", "ABSORPTIONUP", "UNDISPELABLE"},
             .effects = {raises(kAttrAbsorption, soulValue(env))}});
}

// The energy is checked after the card was paid. The buffs add up, and grow with the effect strength of the fighter who
// plays the card.
void sharpenLastCards(ActionEnv& env) {
  // `unit` is the fighter who plays the card, and the soul's owner may be another one. A card
  // without a target or from the other side is passed over.
  BattleFighter& unit = *env.event().actor;
  if (!env.event().target || unit.getSide() != env.actor().getSide()) return;
  // 3999 energy still brings the buff, 4000 does not.
  if (env.getEnergy(env.actor().getOwner()) >= 4000) return;
  // `soulValue` would take the strength of the soul's owner, so the strength is worked out here.
  // With 0.5 the settings 0.1 and 100 become 0.15 and 150.
  const double strength = 1 + unit.getAttributes()[kAttrEffectstrg];
  BuffConfig buff{.tags = {"ATKUP", "UNDISPELABLE"}};
  raiseForCards(buff, kAttrSkillhurt, env.setting("CommonFactor") * strength);
  raiseForCards(buff, kAttrSkillhurtval, env.setting("CommonFactor2") * strength);
  env.applyBuff(unit, buff);
}

// Returns null if there is no target, or if the chance fails.
BattleFighter* afflictedTarget(ActionEnv& env) {
  // The target is tested first, so without one no roll is made.
  BattleFighter* target = env.event().target;
  return target && affects(env, *target, env.setting("CommonFactor")) ? target : nullptr;
}

// The factor 0.15 is not the size of a buff here but the chance that `afflictedTarget` reads.
// `afflict` must go through that function for it to have any effect.
void addAffliction(SkillLibrary& library, const char* script, SkillStep afflict) {
  SkillPrototype& skill = addSoulSkill(library, script, 0.15);
  answerOwnSkill(skill, "passiveS", SkillTrigger::kBeforeUniqueSkill, afflict);
  answerOwnSkill(skill, "debutpassiveS", SkillTrigger::kBeforeDebutSkill, afflict);
}

}  // namespace

void addSkillsOfSkillSouls(SkillLibrary& library) {
  SkillPrototype& feeding = addSoulSkill(library, "SoulSkill_I006_Common_Star5", 0.1);
  feeding.setting("CommonFactor2", 0.25).setting("CommonFactor3", 300);
  answerOwnSkill(feeding, "passiveS", SkillTrigger::kBeforeUniqueSkill, feedOnUnique);

  SkillPrototype& healthy = addSoulSkill(library, "SoulSkill_I015_Common_Star4", 0.25);
  // Unique skills, debuts and cards each need their own answer. Regular attacks have none, so they
  // never renew or remove the buff.
  answerWhenAimedAt(healthy, "passive", SkillTrigger::kBeforeUniqueSkill, reflectWhileHealthy);
  answerWhenAimedAt(healthy, "passiveA", SkillTrigger::kBeforeDebutSkill, reflectWhileHealthy);
  answerWhenAimedAt(healthy, "passiveS", SkillTrigger::kBeforeCardSkill, reflectWhileHealthy);

  SkillPrototype& wounded = addSoulSkill(library, "SoulSkill_I016_Common_Star4", 0.15);
  answerWhenAimedAt(wounded, "passive", SkillTrigger::kBeforeUniqueSkill, absorbWhileWounded);
  answerWhenAimedAt(wounded, "passiveS", SkillTrigger::kBeforeDebutSkill, absorbWhileWounded);
  answerWhenAimedAt(wounded, "passiveA", SkillTrigger::kBeforeCardSkill, absorbWhileWounded);

  // Uses the plain `answer`, because cards of the owner's friends count as well; the step itself
  // sorts out the other side.
  answer(addSoulSkill(library, "SoulSkill_I027_Common_Star3", 0.1).setting("CommonFactor2", 100), "passive",
         SkillTrigger::kBeforeCardSkill, sharpenLastCards);

  addAffliction(library, "SoulSkill_I051_Common_Star2", [](ActionEnv& env) {
    if (BattleFighter* target = afflictedTarget(env)) applyBuffBleeding(env, *target);
  });
  addAffliction(library, "SoulSkill_I052_Common_Star2", [](ActionEnv& env) {
    if (BattleFighter* target = afflictedTarget(env)) applyBuffPoison(env, *target);
  });
}
