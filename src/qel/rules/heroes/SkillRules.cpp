/*
 * Works out what a skill does at a given level: its record, battle numbers, price and attributes.
 * Records are completed once with the defaults of their slot and then served from a cache, and
 * `getAttributes` builds on them. Battle numbers come from a separate table and are extended
 * beyond its last listed level; the values for the description are derived from them.
 */
#include "qel/rules/heroes/SkillRules.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "foundation/Floor.h"
#include "qel/rules/effects/Effects.h"
#include "qel/rules/effects/RecordCache.h"
#include "qel/rules/heroes/HeroPrototype.h"

namespace {

// The arguments that grow with a skill's level: the second number of the damage factors, or the strength of a passive
// skill.
constexpr std::string_view kDamageArg = "dmgFactor", kPassiveArg = "PassiveFactor";
constexpr size_t kAttackShare = 1;

const Value& getListedLevels(std::string_view skillId) {
  return DataReader::getDataByNameIdAndKey("BattleSkill", skillId, "Args");
}

// A single listed level doesn't grow in `getBattleArgs`, so at least two are needed. The first one
// stands for the rest.
bool doesDamageGrow(std::string_view skillId) {
  const Value& levels = getListedLevels(skillId);
  return levels.size() > 1 && levels[0].has(kDamageArg);
}

// The slots of all heroes must be mapped first, because an awakening finds the slot of its new
// skill through the old one. If several heroes share a skill, the last one read decides.
std::map<std::string, std::string, std::less<>> mapSkillsToSlots() {
  std::map<std::string, std::string, std::less<>> slots;
  for (const std::string& heroId : DataReader::getKeysOfTable("HeroBase"))
    for (const HeroPrototype::Slot& slot : HeroPrototype::find(heroId)->getSlots()) slots[slot.skillId] = slot.slotId;
  // The skill of an awakened hero belongs to the slot of the skill that it replaces.
  for (const auto& [id, awakening] : DataReader::getDataTable("HeroAwake").entries())
    for (const auto& [from, to] : awakening["ChangeSkill"].entries())
      if (const auto slot = slots.find(from); slot != slots.end()) slots[to.asText()] = slot->second;
  return slots;
}

struct CompleteSkill {
  explicit CompleteSkill(const Value& record) : config(record) {
    // This comes before the slot's defaults, which fill only empty columns, and before the early
    // return, so it also reaches skills without a slot.
    if (!config["BattleDesc"].isOn() && doesDamageGrow(record["Id"].text()))
      config.set("BattleDesc", "Skill_BattleDesc_Damage");
    // Built when the first skill is completed, then shared by the rest.
    static const auto slots = mapSkillsToSlots();
    const auto slot = slots.find(record["Id"].text());
    if (slot == slots.end()) return;
    // A column is filled only if it has neither items nor text, so the skill's own lists and
    // strings are kept.
    for (const auto& [column, value] : DataReader::getConfigValue("Hero_SlotDefaults")[slot->second].entries())
      if (config[column].empty() && config[column].text().empty()) config.set(column, value);
  }

  Value config;
};

}  // namespace

const Value& SkillRules::getConfig(std::string_view skillId) {
  static RecordCache<CompleteSkill> skills("Skill");
  static const Value nothing;
  const CompleteSkill* skill = skills.find(skillId);
  return skill ? skill->config : nothing;
}

Value SkillRules::getBattleArgs(std::string_view skillId, int level) {
  const Value& levels = getListedLevels(skillId);
  if (levels.empty()) return {};
  const int listed = static_cast<int>(levels.size());
  // Levels below 1 use the first entry, levels past the list the last one.
  Value args = levels[std::clamp(level, 1, listed) - 1];
  if (listed == 1 || level <= listed) return args;
  // Growth is linear, not compounded. With 10 listed levels, a growth of 0.02 and level 15 the
  // factor is 1 + 5 * 0.02 = 1.1, so a last listed share of 1.5 becomes 1.65.
  const double growth = 1 + (level - listed) * DataReader::getConfigValue("Skill_BattleGrowth").asNumber();
  if (args.has(kPassiveArg)) args.set(kPassiveArg, args[kPassiveArg].asNumber() * growth);
  if (args.has(kDamageArg)) {
    const double share = args[kDamageArg][kAttackShare].asNumber();
    args.edit(kDamageArg).edit(kAttackShare) = share * growth;
  }
  return args;
}

Value SkillRules::getBattleDescValues(std::string_view skillId, int level) {
  // Keeps two decimals and drops the sign: -0.12346 becomes 12.35.
  const auto toPercent = [](const Value& share) { return std::round(std::abs(share.asNumber()) * 10000) / 100; };
  const Value args = getBattleArgs(skillId, level);
  Value values = args;
  for (const auto& [name, number] : args.entries())
    if (number.isNumber()) values.set(name + "Percent", toPercent(number));
  values.set("damage", toPercent(args[kDamageArg][kAttackShare]));
  values.set("strength", toPercent(args[kPassiveArg]));
  return values;
}

int SkillRules::getMaxLevel() { return DataReader::getConfigValue("Skill_MaxLv").asInt32(); }

int64_t SkillRules::getCostByLevel(std::string_view slotId, int level, std::string_view heroId) {
  // `Skill_CostMap` gives the name of the price list for the slot, which is itself a config value.
  const Value& prices = DataReader::getConfigValue(DataReader::getConfigValue("Skill_CostMap")[slotId].text());
  const Value& price = prices[level - 1] ? prices[level - 1] : prices[prices.size() - 1];
  const std::string rarity = DataReader::getDataByNameIdAndKey("HeroBase", heroId, "Rarity").asText();
  const double factor = DataReader::getConfigValue("Skill_CostFactor")[rarity].asNumber(1);
  // Products of doubles can land just below a whole number: 100 * 0.29 would be cut to 28 by a
  // plain cast.
  return static_cast<int64_t>(tolerantFloor(price.asNumber() * factor));
}

Value SkillRules::getAttributes(std::string_view skillId, int level, bool asList) {
  std::vector<AttrEffect> effects;
  for (const Value& id : getConfig(skillId)["AttrEffect"].items())
    AttrEffectFormula::appendEffects(effects, id.text(), level);
  // Starts as a map, so a skill without attributes returns an empty map.
  Value byRange = Value::map();
  for (const AttrEffect& effect : effects) {
    Value& attributes = byRange.edit(effect.target);
    // The list keeps each effect as its own entry, while the map adds up those of one kind: 5 and
    // 3 become 8.
    if (asList)
      attributes.add(Value::map({{"attrType", effect.attrType}, {"attrNum", effect.attrNum}}));
    else
      attributes.set(effect.attrType, attributes[effect.attrType].asNumber() + effect.attrNum);
  }
  return byRange;
}
