/*
 * Gives the wearer of certain equipment its buffs, nearly all at the moment of entering the field.
 * Pieces that differ only in their data are rows of two tables: each row becomes one skill, and
 * the shared step gets that row when it runs. Two pieces with rules of their own have separate
 * steps. A factor set at registration is read back by the step through `firstFactor`, so the two
 * must use the same setting.
 */
#include "skills/equipment/EquipmentKit.h"

// Equipment made for certain heroes. Most of it only marks the wearer, for that hero's own skills to look for. No skill
// looks for the marks of H040, H103 and H104, or uses what H109 gets.
namespace {

struct Token {
  const char* script;
  Name group, tag;
  bool comesBack = false;  // the mark is given again after a revival
};
constexpr Token kTokens[] = {
    {"SK_Equip_UR_H040", "EQUIPURH040", "EQUIPURH040"},       {"SK_Equip_UR_H042", "EQUIPURH042", "EQUIPURH042"},
    {"SK_Equip_UR_H102", "EQUIPUR102", "EQUIPURH102"},        {"SK_Equip_UR_H103", "EQUIPURH103", "EQUIPURH103"},
    {"SK_Equip_UR_H104", "EQUIPURH104", "EQUIPURH104", true}, {"SK_Equip_UR_H107", "EQUIPURH107", "EQUIPURH107"},
};

void showToken(ActionEnv& env, const Token& token) {
  BuffConfig mark = equipmentBuff(token.group, markEffect());
  // Replaces the tag that `equipmentBuff` took from the group, since the two can differ: the row
  // of H102 has the group EQUIPUR102 but the tag EQUIPURH102.
  mark.tags = {token.tag};
  env.applyBuff(env.actor(), mark);
}

struct Knack {
  const char* script;
  double factor;
  Name group;
  Attribute attribute;
};
constexpr Knack kKnacks[] = {
    {"SK_Equip_UR_H002", 0.0125, "EQUIPURH002", kAttrH002rate},
    {"SK_Equip_UR_H004", 0.0125, "EQUIPURH004", kAttrH004rate},
    {"SK_Equip_UR_H109", 0.05, "EQUIPURH109", kAttrDispelrate},
};

void giveKnack(ActionEnv& env, const Knack& knack) {
  env.applyBuff(env.actor(), equipmentBuff(knack.group, raises(knack.attribute, firstFactor(env))));
}

void drawOnCompanions(ActionEnv& env) {
  const Units companions =
      livingFriends(env) & markedAny(env, {"SECT7", "H002", "H003", "H004", "H005", "H006", "H007", "H008", "H009"});
  if (companions.empty()) return;
  // Each companion adds the factor once: 0.0075 with three companions gives 0.0225, which the
  // wearer's strength then multiplies.
  const double rate = firstFactor(env) * companions.size() * strengthOf(env);
  env.applyBuff(env.actor(), equipmentBuff("EQUIPURH001", raises(kAttrHurtrate, rate), "HurtRateUp"));
}

void sharpenGreatSkills(ActionEnv& env) {
  BattleFighter& wearer = env.actor();
  BuffConfig buff = equipmentBuff("EQUIPSSR29", raises(attributeFor(kAttrSkillhurt, kCard3Skill), firstFactor(env)));
  if (wearer.isMarked("H004") || wearer.isMarked("H104")) env.applyBuff(wearer, buff);
  // Added only after the first check, so H004 and H104 get one effect, while H011 and H014 get
  // both in a single buff.
  buff.effects.push_back(raises(attributeFor(kAttrSkillhurt, kUniqueSkill), firstFactor(env)));
  if (wearer.isMarked("H011") || wearer.isMarked("H014")) env.applyBuff(wearer, buff);
}

}  // namespace

void addSkillsOfHeroGear(SkillLibrary& library) {
  auto onEntry = [&](const char* script, double factor, SkillStep step) {
    answer(addEquipmentSkill(library, script, factor), "passive1", SkillTrigger::kSelfEnter, step);
  };
  onEntry("SK_Equip_SSR_29", 0.075, sharpenGreatSkills);
  onEntry("SK_Equip_UR_H001", 0.0075, drawOnCompanions);
  forEachRow<kKnacks, giveKnack>(
      [&](const Knack& knack, SkillStep step) { onEntry(knack.script, knack.factor, step); });

  forEachRow<kTokens, showToken>([&](const Token& token, SkillStep step) {
    SkillPrototype& skill = library.skill(token.script);
    answer(skill, "passive1", SkillTrigger::kSelfEnter, step);
    if (token.comesBack) answer(skill, "passive2", SkillTrigger::kUnitsRevived, step);
  });
}
