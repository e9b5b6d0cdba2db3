/*
 * Gives buffs or debuffs to groups of fighters when the wearer enters. Table rows become skills
 * through `forEachRow`: `spreadAura` serves the auras for friends and `celebrate` the festival
 * gear, while `dauntEnemies` is registered by itself. Who is reached is decided when the step
 * runs, so a fighter not alive then gets nothing unless the step runs again, as it does for the
 * festival gear.
 */
#include "skills/equipment/EquipmentKit.h"

// Equipment that changes the fighters who are on the field when its wearer enters.
namespace {

struct Aura {
  const char* script;
  double factor;
  Name group;
  Attribute attribute;
  Name speciality = {};  // empty: all friends
  Name display = {};
};
// A new aura for friends needs only a row here. Rows without a speciality reach all living
// friends; SK_Equip_UR_30 gives its 0.01 only to those marked NATURE.
constexpr Aura kAuras[] = {
    {"SK_Equip_UR_13", 0.0375, "EQUIPUR13", kAttrBlockrate},
    {"SK_Equip_UR_15", 0.05, "EQUIPUR15", attributeFor(kAttrCoHurtrate, kCoBACK)},
    {"SK_Equip_UR_17", 0.05, "EQUIPUR17", attributeFor(kAttrCoHurtrate, kCoFRONT)},
    {"SK_Equip_UR_20", 0.0375, "EQUIPUR20", kAttrCritrate},
    {"SK_Equip_UR_21", 0.05, "EQUIPUR21", attributeFor(kAttrSkillhurt, kUniqueSkill)},
    {"SK_Equip_UR_23", 0.05, "EQUIPUR23", attributeFor(kAttrSkillunhurt, kUniqueSkill)},
    {"SK_Equip_UR_25", 0.0625, "EQUIPUR25", kAttrBecuredrate},
    {"SK_Equip_UR_28", 0.0625, "EQUIPUR28", kAttrShieldrate},
    {"SK_Equip_UR_30", 0.01, "EQUIPUR30", kAttrHurtrate, "NATURE", "HurtRateUp"},
    {"SK_Equip_UR_40", 0.01, "EQUIPUR40", kAttrUnhurtrate, "NATURE", "UnHurtRateUp"},
    {"SK_Equip_UR_39", 0.01, "EQUIPUR39", kAttrHurtrate, "CULTURE", "HurtRateUp"},
    {"SK_Equip_UR_32", 0.01, "EQUIPUR32", kAttrUnhurtrate, "CULTURE", "UnHurtRateUp"},
    {"SK_Equip_UR_36", 0.01, "EQUIPUR36", kAttrHurtrate, "ART", "HurtRateUp"},
    {"SK_Equip_UR_37", 0.01, "EQUIPUR37", kAttrUnhurtrate, "ART", "UnHurtRateUp"},
    {"SK_Equip_UR_42", 0.01, "EQUIPUR42", kAttrHurtrate, "SOCIAL", "HurtRateUp"},
    {"SK_Equip_UR_43", 0.01, "EQUIPUR43", kAttrUnhurtrate, "SOCIAL", "UnHurtRateUp"},
};

void spreadAura(ActionEnv& env, const Aura& aura) {
  const Units friends = livingFriends(env);
  applyToAll(env, aura.speciality.empty() ? friends : friends & env.marked(aura.speciality),
             equipmentBuff(aura.group, raises(aura.attribute, firstFactor(env)), aura.display));
}

void dauntEnemies(ActionEnv& env) {
  BuffConfig weaker = equipmentBuff("EQUIPUR11H", lowers(kAttrHurtrate, firstFactor(env)), "HurtRateDown");
  BuffConfig softer = equipmentBuff("EQUIPUR11U", lowers(kAttrUnhurtrate, firstFactor(env)), "UnHurtRateDown");
  // The groups stay apart, but one common tag lets both debuffs be found together.
  weaker.tags = softer.tags = {"EQUIPUR11"};
  for (BattleFighter& enemy : livingEnemies(env)) {
    env.applyBuff(enemy, weaker);
    env.applyBuff(enemy, softer);
  }
}

// ---- festival gear; its buffs are given again whenever fighters are revived

struct Festival {
  const char* script;
  Name group, mark;  // the mark changes how the wearer's flower buffs look
  Attribute first, second = kNoAttribute;
};
constexpr Festival kFestivals[] = {
    {"SK_Equip_UR_MidAutumn", "EQUIPMOONBUFF", "MOONBUFF", kAttrAtkrate},
    {"SK_Equip_UR_BirthdayParty_H004", "EQUIPH004BirthdayPartyBUFF", "H004BirthdayPartyBUFF", kAttrMaxHp},
    {"SK_Equip_UR_Christmas", "EQUIPChristmasBUFF", "ChristmasBUFF", kAttrMaxHp, kAttrDefrate},
};

void celebrate(ActionEnv& env, const Festival& festival) {
  const Units guests = markedAny(env, {"H002", "H003", "H004", "H005", "H006", "H007", "H008", "H009", "H102", "H103",
                                       "H104", "H105", "H106", "H107", "H108", "H109"});
  BuffConfig gift = equipmentBuff(festival.group, raises(festival.first, firstFactor(env)), {}, endRounds(999));
  // A row with one attribute must not ask for the second factor, which is set only for rows with
  // two.
  if (festival.second != kNoAttribute) gift.effects.push_back(raises(festival.second, secondFactor(env)));
  applyToAll(env, livingFriends(env) & guests, gift);
  // The wearer gets the mark even if no living friend is a guest, and need not be a guest either.
  env.applyBuff(env.actor(), equipmentBuff(festival.mark, markEffect(), {}, endRounds(999)));
}

}  // namespace

void addSkillsOfAuras(SkillLibrary& library) {
  forEachRow<kAuras, spreadAura>([&](const Aura& aura, SkillStep step) {
    answer(addEquipmentSkill(library, aura.script, aura.factor), "passive1", SkillTrigger::kSelfEnter, step);
  });
  answer(addEquipmentSkill(library, "SK_Equip_UR_11", 0.075), "passive1", SkillTrigger::kSelfEnter, dauntEnemies);

  forEachRow<kFestivals, celebrate>([&](const Festival& festival, SkillStep step) {
    SkillPrototype& skill = addEquipmentSkill(library, festival.script, 0.1);
    // Has to keep the same condition as `celebrate`, which reads the second factor only for such
    // rows.
    if (festival.second != kNoAttribute) skill.setting("CommonFactor2", 0.1);
    answer(skill, "passive1", SkillTrigger::kSelfEnter, step);
    // Runs the whole step again, because the first run reached only fighters alive at that time.
    // Friends who still have the gift are given it once more.
    answer(skill, "passive2", SkillTrigger::kUnitsRevived, step);
  });
}
