#include "qel/rules/heroes/SkillRules.h"

#include <map>

#include "foundation/Floor.h"
#include "qel/rules/effects/RecordCache.h"
#include "qel/rules/heroes/HeroPrototype.h"

namespace {

std::map<std::string, std::string, std::less<>> mapSkillsToSlots() {
  std::map<std::string, std::string, std::less<>> slots;
  for (const std::string& heroId : DataReader::getKeysOfTable("HeroBase"))
    for (const HeroPrototype::Slot& slot : HeroPrototype::find(heroId)->getSlots()) slots[slot.skillId] = slot.slotId;
  return slots;
}

struct CompleteSkill {
  explicit CompleteSkill(const Value& record) : config(record) {
    static const auto slots = mapSkillsToSlots();
    const auto slot = slots.find(record["Id"].text());
    if (slot == slots.end()) return;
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

int SkillRules::getMaxLevel() { return DataReader::getConfigValue("Skill_MaxLv").asInt32(); }

int64_t SkillRules::getCostByLevel(std::string_view slotId, int level, std::string_view heroId) {
  const Value& prices = DataReader::getConfigValue(DataReader::getConfigValue("Skill_CostMap")[slotId].text());
  const Value& price = prices[level - 1] ? prices[level - 1] : prices[prices.size() - 1];
  const std::string rarity = DataReader::getDataByNameIdAndKey("HeroBase", heroId, "Rarity").asText();
  const double factor = DataReader::getConfigValue("Skill_CostFactor")[rarity].asNumber(1);
  return static_cast<int64_t>(tolerantFloor(price.asNumber() * factor));
}
