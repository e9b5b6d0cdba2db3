/*
 * Looks up badges, counts the worn ones of a suit and rolls a badge's effects. A roll goes through
 * the tier lists that belong to the badge's `RollQuality` and draws at most one effect from each,
 * then a value within that effect's range.
 */
#include "qel/rules/equip/MagicRules.h"

#include <algorithm>
#include <cmath>

#include "database/DataReader.h"
#include "foundation/Lots.h"

namespace {

// A fraction is rolled in steps of a tenth of a percent.
Value rollMagicValue(const Value& effect, Random& random) {
  // A range from 0.05 to 0.08 becomes 50 to 80; a draw of 63 gives 0.063. Other effects are drawn
  // as whole numbers.
  const bool isFraction = effect["ShowType"].asInt() == MagicRules::kShownInPercent;
  const double steps = isFraction ? 1000 : 1;
  const int64_t drawn = random.random(std::llround(effect["MinValue"].asNumber() * steps),
                                      std::llround(effect["MaxValue"].asNumber() * steps));
  return isFraction ? Value(static_cast<double>(drawn) / steps) : Value(drawn);
}

}  // namespace

const Value& MagicRules::findBadge(std::string_view itemId) {
  // The result is a reference, so the empty value has to outlive the call.
  static const Value nothing;
  const Value& item = DataReader::getRecordById("Item", itemId);
  return item["SubType"].text() == "ROLL" ? item : nothing;
}

int MagicRules::countSuit(std::span<const std::string_view> wornBadgeIds, std::string_view badgeId) {
  const Value& suit = findBadge(badgeId)["SuitName"];
  // Leave early, or a badge without a suit would be compared with others by a name that it lacks.
  if (!suit) return 0;
  // Equal badges count once for each time they are worn, and `badgeId` itself counts only if it is
  // in the list.
  return static_cast<int>(
      std::ranges::count_if(wornBadgeIds, [&](std::string_view id) { return findBadge(id)["SuitName"] == suit; }));
}

Value MagicRules::roll(const Value& badge, Random& random) {
  Value effects = Value::list();
  std::vector<std::string_view> takenTypes;
  for (const Value& tiers : DataReader::requireRecordById("EnchantRoll", badge["RollQuality"])["Tiers"].items()) {
    std::vector<const Value*> choices;
    for (const auto& [id, effect] : DataReader::getDataTable("EnchantAttr").entries())
      if (std::ranges::count(tiers.items(), effect["Tier"]) &&
          !std::ranges::count(takenTypes, effect["AttrType"].text()))
        choices.push_back(&effect);
    // A list with no effect left is skipped, so the result can be shorter than `Tiers`.
    if (choices.empty()) continue;
    const Value& effect = *Lots::pick(choices, random);
    // Later tier lists must not offer this attribute again.
    takenTypes.push_back(effect["AttrType"].text());
    effects.add(Value::map({{effect["AttrType"].isOn() ? "simpleAttrEffect" : "simpleSpecialEffect",
                             Value::map({{"id", effect["Id"]}, {"value", rollMagicValue(effect, random)}})}}));
  }
  return effects;
}
