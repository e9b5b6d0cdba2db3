#include <algorithm>
#include <map>

#include "database/DataReader.h"
#include "qel/rules/strength/Grants.h"

namespace {

// An item with a `Skill` helps while it lies in the bag: the more of them, the higher the skill's level.
void grantBagItems(const Value& player, Grants& grants) {
  constexpr int64_t kHighestLevel = 1'000'000;
  static const Value items = DataReader::getRecordsByConditionStr("Item", "Skill <> ''");
  const Value& excluded = DataReader::getConfigValue("FlowerTaskItem_UnEffect");
  std::map<std::string_view, int64_t> amounts;
  for (const auto& [id, item] : items.entries())
    if (std::ranges::count(excluded.items(), id, &Value::text) == 0)
      amounts[item["Skill"].text()] += player["bag"]["items"][id]["count"].asInt();
  for (const auto& [skillId, amount] : amounts)
    if (amount > 0) grants.toPlayer().addSkillEffects(skillId, static_cast<int>(std::min(amount, kHighestLevel)));
}

}  // namespace

extern const StrengthSource kBagItemStrength{
    .name = AttrSystemName::kBagFlowerProp, .keys = {"bag"}, .grant = grantBagItems};
