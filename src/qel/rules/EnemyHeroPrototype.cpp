#include "qel/rules/EnemyHeroPrototype.h"

#include <algorithm>
#include <stdexcept>

#include "database/DataReader.h"
#include "qel/rules/attributes/Restraint.h"

namespace {

struct Field {
  const char* name;
  const char* column;
};
// The fields that are copied from their columns. An empty cell gives no field.
constexpr Field kFields[] = {
    {"id", "Id"},
    {"proto", "Id"},
    {"trait", "Type"},
    {"gender", "Sex"},
    {"sect", "Sect"},
    {"quality", "Quality"},
    {"rarity", "Rarity"},
    {"model", "BattleModel"},
    {"hp", "Hp"},
    {"hpMax", "Hp"},
    {"atk", "Attack"},
    {"def", "Defence"},
    {"atkrate", "AtkRate"},
    {"defrate", "DefRate"},
    {"atkweaken", "AtkWeaken"},
    {"defweaken", "DefWeaken"},
    {"critrate", "CritRate"},
    {"uncritrate", "UncritRate"},
    {"critstrg", "CritStrg"},
    {"blockrate", "BlockRate"},
    {"unblockrate", "UnblockRate"},
    {"blockstrg", "BlockStrg"},
    {"hurtrate", "HurtRate"},
    {"unhurtrate", "UnhurtRate"},
    {"effectrate", "EffectRate"},
    {"uneffectrate", "UneffectRate"},
    {"effectstrg", "EffectStrg"},
    {"absorption", "Absorption"},
    {"reflection", "Reflection"},
    {"becuredrate", "BeCuredRate"},
    {"undeadRate", "UndeadRate"},
    {"rprecvrate", "RprecvRate"},
    {"skillhurt", "SkillHurt"},
    {"skillunhurt", "SkillUnhurt"},
    {"rageRules", "RageRules"},
    {"breakCost", "BreakEnergy"},
    {"aiComboChance", "AiComboChance"},
    {"accessories", "Loot"},
};

Value skillOf(const Value& id) { return Value::map({{"level", 1}, {"id", id}}); }

}  // namespace

EnemyHeroPrototype::EnemyHeroPrototype(const std::string& id, const std::string& source)
    : _config(DataReader::getRecordById(source, id)) {
  if (_config.isNothing()) throw std::invalid_argument(source + " " + id + " not found");
}

Value EnemyHeroPrototype::getEnemyData() const {
  Value data = Value::map({{"level", 1}, {"star", 1}, {"name", ""}});
  for (const Field& field : kFields)
    if (const Value& value = _config[field.column]; !value.isNothing()) data.set(field.name, value);
  data.set("rp", _config["RageBase"].asNumber());
  data.set("subRp", _config["SubRageBase"].asNumber());
  data.set("rpMax", DataReader::getConfigValue("Fight_RpMax"));
  for (const auto& [restraint, byTarget] : _config["RestrainAttr"].entries())
    if (findRestrainedRate(restraint)) data.set(restraint, byTarget);
  data.set("custom", _config["BattleAttr"].isMap() ? _config["BattleAttr"] : Value::map());
  data.set("tags", getTags());
  data.set("skills", getSkills());
  return data;
}

Value EnemyHeroPrototype::getSkills() const {
  Value skills = Value::map({{"cards", Value::list()}, {"passive", Value::list()}});
  for (const Field& kind : {Field{"regular", "NormalSkill"}, {"debut", "DebutSkill"}, {"unique", "UniqueSkill"}})
    if (const Value& id = _config[kind.column]; id.isOn()) skills.set(kind.name, skillOf(id));
  for (const char* column : {"Skill", "HiddenSkill"}) {
    const bool isHidden = column == std::string_view("HiddenSkill");
    for (const Value& id : _config[column].items()) {
      Value card = skillOf(id);
      card.set("hidden", isHidden);
      card.set("discardable", !isHidden);
      skills.edit("cards").add(std::move(card));
    }
  }
  for (const Value& id : _config["PassiveSkill"].items()) skills.edit("passive").add(skillOf(id));
  return skills;
}

Value EnemyHeroPrototype::getTags() const {
  Value tags = Value::list();
  for (const Value& tag : _config["Flags"].items()) tags.add(tag);
  const std::string heir = _config["InheritFlags"].asText();
  if (heir.empty()) return tags;
  for (const Value& tag : DataReader::getDataByNameIdAndKey("HeroBase", heir, "Flags").items())
    if (std::ranges::find(tags.items(), tag) == tags.items().end()) tags.add(tag);
  return tags;
}
