/*
 * Raises an attribute for side A, or for one marked hero of it, when units enter; two further
 * skills give RP to H017 and burn a holder before the unique skill. Each table row becomes a skill
 * that runs `giveSideBonus` with that row. The amounts are stored as the setting `PassiveFactor`
 * and read back by the steps.
 */
#include "skills/SkillFamily.h"

// Grounds that favour the player's side, or one hero of it.
namespace {

struct SideBonus {
  const char* script;
  Name hero;  // empty: everybody
  Attribute attribute;
  double factor;
  Name display, group;
};
// ACM04_H039 and ACM04_CRITRATE name the same group, so its limit of 1 covers both.
constexpr SideBonus kSideBonuses[] = {
    {"ACM04_H039", "H039", kAttrCritrate, 9999, "CritRateUp", "ACMCRITRATEUP"},
    {"ACM04_H022", "H022", kAttrEffectrate, 9999, "EffectRateUp", "ACMEFTRATEUP"},
    {"ACM04_H009", "H009", kAttrUneffectrate, 9999, "UnEffectRateUp", "ACMUNEFTRATEUP"},
    {"ACM05_H005", "H005", kAttrReflection, 9999, "ReflectionUp", "ACMREFLECTIONUP"},
    {"ACM04_BECURED", {}, kAttrBecuredrate, 1, "BeCuredRateUp", "ACMBECUREDRATEUP"},
    {"ACM04_CRITRATE", {}, kAttrCritrate, 1, "CritRateUp", "ACMCRITRATEUP"},
    {"ACM04_BURING", {}, kAttrBurninghurt, 1, {}, "BURNINGHURT"},
    {"ACM04_BLEED", {}, kAttrBleedhurt, 1, {}, "BLEEDHURT"},
    {"ACM04_POISON", {}, kAttrPoisonhurt, 1, {}, "POISONHURT"},
};

void giveSideBonus(ActionEnv& env, const SideBonus& bonus) {
  const Units side = env.unitsOfSide(kBattleSideA);
  applyToAll(env, bonus.hero.empty() ? side : side & env.marked(bonus.hero),
             {.display = bonus.display,
              .times = endRounds(99),
              .group = bonus.group,
              .limit = 1,
              .tags = {bonus.group},
              .effects = {raises(bonus.attribute, env.setting("PassiveFactor"))}});
}

void enrageH017(ActionEnv& env) {
  for (BattleFighter& unit : env.unitsOfSide(kBattleSideA) & env.marked("H017"))
    env.applyRP(unit, env.setting("PassiveFactor"));
}

// Burns the owner of the skill just before their own unique skill. Does nothing if the skill belongs to the ground
// instead of a fighter.
void burnForOwnUnique(ActionEnv& env) {
  BattleFighter* holder = env.owner().asFighter();
  if (!holder || holder != env.event().actor) return;
  // Taken from current health, not the maximum: with 2000 left and the factor 0.99, the damage is
  // 1980.
  const double damage = holder->getHealth().getHp() * env.setting("PassiveFactor");
  // The duration of 15 has room for one full interval of 10, not for two.
  env.applyBuff(*holder, {.duration = 15, .effects = {periodHPDamage(kBEBurning, damage, {.interval = 10})}});
}

}  // namespace

void addSkillsOfSideBonuses(SkillLibrary& library) {
  forEachRow<kSideBonuses, giveSideBonus>([&](const SideBonus& bonus, SkillStep step) {
    answer(library.skill(bonus.script).setting("PassiveFactor", bonus.factor), "passive", SkillTrigger::kUnitsEnter,
           step);
  });

  // Both actions hang on one prototype, so they share the factor: 1000 RP on entry and again when
  // a round has ended.
  SkillPrototype& rage = library.skill("ACM04_H017").setting("PassiveFactor", 1000);
  answer(rage, "passive", SkillTrigger::kUnitsEnter, enrageH017);
  answer(rage, "passive2", SkillTrigger::kRoundEnded, enrageH017);

  answer(library.skill("ACM05_H102").setting("PassiveFactor", 0.99), "passive", SkillTrigger::kBeforeUniqueSkill,
         burnForOwnUnique);
}
