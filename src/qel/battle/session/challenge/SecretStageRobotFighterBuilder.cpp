/*
 * Builds an enemy in three steps: the base class makes it from its record, `scale` multiplies its
 * main numbers, and the conditions then add skills and attributes if a tag matches. Scaling comes
 * first, so the fixed amounts of a condition aren't multiplied by the combat factor. The two
 * tables below translate the keys of a condition into attributes and rage rules.
 */
#include "qel/battle/session/challenge/SecretStageRobotFighterBuilder.h"

#include "database/DataReader.h"
#include "foundation/Floor.h"
#include "qel/battle/core/attributes/Attribute.h"
#include "qel/battle/core/attributes/RageRules.h"

namespace {

// Links a key of a condition's `attr` to the attribute that its number is added to.
struct AddedAttribute {
  const char* key;
  const char* attribute;
  // The column that the enemy's record must have; null if any enemy gets the attribute.
  const char* needs = nullptr;
};

// "ATK", "DEF", their rates and "RBASE" aren't here, because `changeAttr` handles them itself. A
// new key that is simply added to an attribute needs only a row in this table.
constexpr AddedAttribute kAddedAttributes[] = {
    {"ATKRATE", "atkrate"},
    {"DEFRATE", "defrate"},
    {"DEFWEAKEN", "defweaken"},
    {"ATKWEAKEN", "atkweaken"},
    {"CRITRATE", "critrate"},
    {"UNCRITRATE", "uncritrate"},
    {"CRITSTRG", "critstrg"},
    {"BLOCKRATE", "blockrate"},
    {"UNBLOCKRATE", "unblockrate"},
    {"BLOCKSTRG", "blockstrg"},
    {"HURTRATE", "hurtrate"},
    {"UNHURTRATE", "unhurtrate"},
    {"ABSORPTION", "absorption"},
    {"REFLECTION", "reflection"},
    {"EFFECTRATE", "effectrate"},
    {"UNEFFECTRATE", "uneffectrate"},
    {"EFFECTSTRG", "effectstrg"},
    {"BECUREDRATE", "becuredrate"},
    {"UNDEADRATE", "undeadRate"},
    {"RPRECVRATE", "rprecvrate"},
    {"SHCARD1", "skillhurt.card1", "SkillHurt"},
    {"SHCARD2", "skillhurt.card2", "SkillHurt"},
    {"SHCARD3", "skillhurt.card3", "SkillHurt"},
    {"SHUNIQUE", "skillhurt.unique", "SkillHurt"},
    {"SHDEBUT", "skillhurt.debut", "SkillHurt"},
    {"SUHCARD1", "skillunhurt.card1", "SkillUnhurt"},
    {"SUHCARD2", "skillunhurt.card2", "SkillUnhurt"},
    {"SUHCARD3", "skillunhurt.card3", "SkillUnhurt"},
    {"SUHUNIQUE", "skillunhurt.unique", "SkillUnhurt"},
    {"SUHDEBUT", "skillunhurt.debut", "SkillUnhurt"},
    {"BURNINGHURT", "$burninghurt"},
    {"BURNINGUNHURT", "$burningunhurt"},
    {"BLEEDHURT", "$bleedhurt"},
    {"BLEEDUNHURT", "$bleedunhurt"},
    {"POISONHURT", "$poisonhurt"},
    {"POISONUNHURT", "$poisonunhurt"},
    {"DAZEDURATION", "$dazeduration"},
    {"UNDAZEDURATION", "$undazeduration"},
    {"DAZEDURATIONRATE", "$dazedurationrate"},
    {"UNDAZEDURATIONRATE", "$undazedurationrate"},
    {"SHIELDRATE", "$shieldrate"},
};

// Links a key of a condition's `attr` to one number of a rage rule. `ruleName` is what the enemy's
// record calls the rule, `rule` is what the fighter calls it, and `factor` is the index of the
// number within it.
struct AddedRage {
  const char* key;
  const char* ruleName;
  RageRule rule;
  size_t factor;
};

// Keys that end in "a" and "b" change the numbers 0 and 1 of the same rule, so their rows differ
// only in key and index.
constexpr AddedRage kAddedRage[] = {
    {"RINJUREDa", "injured", RageRule::kFromDamage, 0},
    {"RINJUREDb", "injured", RageRule::kFromDamage, 1},
    {"RENEMYDEADa", "enemyDead", RageRule::kEnemyDied, 0},
    {"RENEMYDEADb", "enemyDead", RageRule::kEnemyDied, 1},
    {"RFRIENDDEADa", "friendDead", RageRule::kFriendDied, 0},
    {"RFRIENDDEADb", "friendDead", RageRule::kFriendDied, 1},
    {"RCOMBOENDa", "enemyComboEnd", RageRule::kEnemyComboEnd, 0},
    {"RCOMBOENDb", "enemyComboEnd", RageRule::kEnemyComboEnd, 1},
    {"RSECOND", "second", RageRule::kGenPerSecond, 0},
};

}  // namespace

std::optional<FighterData> SecretStageRobotFighterBuilder::buildFighterData(const std::string& protoId,
                                                                            const BattleConfig& battleConfig,
                                                                            int wave) const {
  std::optional<FighterData> fighter = RobotFighterBuilder::buildFighterData(protoId, battleConfig, wave);
  if (!fighter) return fighter;
  if (_combat && _attrFactor) scale(*fighter);
  // Conditions add up: a fighter gets each entry that names one of its tags, even if several do.
  // Since each entry works on the result of the one before, two entries with an "ATK_RATE" of 0.5
  // turn an attack of 100 into 150 and then 225.
  for (const Value& condition : _condition.items())
    for (const Name tag : fighter->tags)
      for (const Value& entry : condition["value"].items()) {
        if (entry["tag"].text() != tag.text()) continue;
        for (const Value& id : entry["skill"].items())
          fighter->skills.passive.push_back(battleConfig.buildSkillData(Value::map({{"level", 1}, {"id", id}})));
        changeAttr(*fighter, entry["attr"], DataReader::getRecordById("StageStarEnemy", protoId));
      }
  return fighter;
}

void SecretStageRobotFighterBuilder::scale(FighterData& fighter) const {
  const auto scaled = [this](double value, int factor) {
    // With a `_combat` of 2 and an `_attrFactor` of [1.5, 1, 3], an attack of 100 becomes 300, a
    // defence of 100 becomes 200 and a health of 100 becomes 600.
    return value * _combat.asNumber() * _attrFactor[factor].asNumber();
  };
  // Current and maximum health go through the same steps, so an enemy that starts with full health
  // still does after scaling.
  fighter.hp = tolerantFloor(decimalZeroToOne(scaled(fighter.hp, 2)));
  fighter.hpMax = tolerantFloor(decimalZeroToOne(scaled(fighter.hpMax, 2)));
  fighter.attributes[kAttrAtk] = tolerantFloor(scaled(fighter.attributes[kAttrAtk], 0));
  fighter.attributes[kAttrDef] = tolerantFloor(scaled(fighter.attributes[kAttrDef], 1));
}

void SecretStageRobotFighterBuilder::changeAttr(FighterData& fighter, const Value& attr, const Value& enemy) {
  auto& numbers = fighter.attributes;
  // The rate applies before the fixed amount: an attack of 100 with an "ATK_RATE" of 0.5 and an
  // "ATK" of 10 becomes 160, not 165.
  numbers[kAttrAtk] = numbers[kAttrAtk] * (1 + attr["ATK_RATE"].asNumber()) + attr["ATK"].asNumber();
  numbers[kAttrDef] = numbers[kAttrDef] * (1 + attr["DEF_RATE"].asNumber()) + attr["DEF"].asNumber();
  fighter.rp += attr["RBASE"].asNumber();
  // A row with `needs` is skipped unless the enemy's record has a map in that column, so "SHCARD1"
  // has no effect on an enemy without "SkillHurt".
  for (const AddedAttribute& added : kAddedAttributes)
    if (attr.has(added.key) && (!added.needs || enemy[added.needs].isMap()))
      numbers.at(attributeOf(added.attribute)) += attr[added.key].asNumber();
  // The test is on the enemy's record, not on the condition. A condition thus raises the numbers
  // of rules that the record lists, and gives the enemy no rule that it lacks.
  for (const AddedRage& added : kAddedRage)
    if (enemy["RageRules"].has(added.ruleName))
      fighter.rageRules[added.rule][added.factor] += attr[added.key].asNumber();
}
