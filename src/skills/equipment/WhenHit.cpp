#include "skills/equipment/EquipmentKit.h"

// Equipment that acts after each skill that was aimed at its wearer.
namespace {

struct Gift {
  Name group;  // empty: no buff
  Attribute attribute = kNoAttribute;
  Name display;
};
// Equipment that gives its wearer one or two buffs, depending on the wearer's health. Both come and go together, so it
// is enough to look for the first.
struct HealthGear {
  const char* script;
  double factor;
  Gift gifts[2];
};

// Given for good when the wearer is hit and has less than 40 % of their health.
constexpr HealthGear kLastStands[] = {
    {"SK_Equip_SSR_1", 0.025, {{"EQUIPSSR1", kAttrHurtrate, "HurtRateUp"}}},
    {"SK_Equip_SSR_5", 0.025, {{"EQUIPSSR5", kAttrUnhurtrate, "UnHurtRateUp"}}},
    {"SK_Equip_SSR_8",
     0.025,
     {{"EQUIPSSR8H", kAttrHurtrate, "HurtRateUp"}, {"EQUIPSSR8U", kAttrUnhurtrate, "UnHurtRateUp"}}},
    {"SK_Equip_UR_4", 0.05, {{"EQUIPUR4", kAttrAbsorption, "Absorption"}}},
};
// Given when the wearer enters, and lost for good when they are hit and have less than 60 % of their health.
constexpr HealthGear kFreshStarts[] = {
    {"SK_Equip_SSR_2", 0.025, {{"EQUIPSSR2", kAttrUnhurtrate, "UnHurtRateUp"}}},
    {"SK_Equip_SSR_4", 0.025, {{"EQUIPSSR4", kAttrHurtrate, "HurtRateUp"}}},
    {"SK_Equip_SSR_7",
     0.025,
     {{"EQUIPSSR7H", kAttrHurtrate, "HurtRateUp"}, {"EQUIPSSR7U", kAttrUnhurtrate, "UnHurtRateUp"}}},
};

bool isBelow(const ActionEnv& env, double hpRatio) { return env.actor().getHealth().getHpRatio() < hpRatio; }

void giveGifts(ActionEnv& env, const HealthGear& gear) {
  for (const Gift& gift : gear.gifts)
    if (!gift.group.empty())
      env.applyBuff(env.actor(), equipmentBuff(gift.group, raises(gift.attribute, firstFactor(env)), gift.display));
}

void makeLastStand(ActionEnv& env, const HealthGear& gear) {
  if (isBelow(env, 0.4) && !env.hasBuff(env.actor(), gear.gifts[0].group)) giveGifts(env, gear);
}

void loseFreshness(ActionEnv& env, const HealthGear& gear) {
  if (!isBelow(env, 0.6) || !env.hasBuff(env.actor(), gear.gifts[0].group)) return;
  for (const Gift& gift : gear.gifts)
    if (!gift.group.empty()) env.dispelBuff(env.actor(), gift.group);
}

// Uses the group of SK_Equip_UR_4, so a fighter can have only one of the two buffs.
void hardenWhileAiling(ActionEnv& env) {
  BattleFighter& wearer = env.actor();
  if (env.hasBuff(wearer, "EQUIPUR4") || !env.hasBuff(wearer, buffMarkedAny("CONTROL", "BURNING", "POISON"))) return;
  env.applyBuff(wearer,
                equipmentBuff("EQUIPUR4", raises(kAttrUnhurtrate, firstFactor(env)), "UnHurtRateUp", endRounds(2)));
}

void whenHit(SkillPrototype& skill, SkillStep step) {
  answerWhenAimedAt(skill, "passive1", SkillTrigger::kAfterCardSkill, step);
  answerWhenAimedAt(skill, "passive2", SkillTrigger::kAfterUniqueSkill, step);
  answerWhenAimedAt(skill, "passive3", SkillTrigger::kAfterDebutSkill, step);
  answerWhenAimedAt(skill, "passive4", SkillTrigger::kAfterRegularSkill, step);
}

}  // namespace

void addSkillsOfWhenHit(SkillLibrary& library) {
  forEachRow<kLastStands, makeLastStand>([&](const HealthGear& gear, SkillStep step) {
    whenHit(addEquipmentSkill(library, gear.script, gear.factor), step);
  });
  forEachRow<kFreshStarts, giveGifts, loseFreshness>([&](const HealthGear& gear, SkillStep give, SkillStep lose) {
    SkillPrototype& skill = addEquipmentSkill(library, gear.script, gear.factor);
    answer(skill, "passive5", SkillTrigger::kSelfEnter, give);
    whenHit(skill, lose);
  });
  whenHit(addEquipmentSkill(library, "SK_Equip_UR_8", 0.075), hardenWhileAiling);
}
