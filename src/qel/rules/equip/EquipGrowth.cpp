/*
 * Derives attributes, score and costs of a piece of equipment from its prototype, level, star and
 * badge. Costs are lists of {`id`, `amount`} that `addCosts` merges. `listSpent` joins what went
 * into levels, stars and the badge, and `listDecomposed` puts that on top of the prototype's own
 * return. Most methods read `prototype` without a test, so it must be set.
 */
#include "qel/rules/equip/EquipGrowth.h"

#include <algorithm>

#include "database/DataReader.h"
#include "foundation/Floor.h"
#include "qel/rules/attributes/HeroAttributeType.h"
#include "qel/rules/equip/MagicRules.h"

namespace {

Value makeEquipCost(std::string_view itemId, const Value& amount) {
  return Value::map({{"id", itemId}, {"amount", amount.asInt()}});
}

const Value& findEquipStar(int star) { return DataReader::getRecordById("EquipStar", star); }

}  // namespace

// Changes `sum` in place and keeps one entry for each id: 100 gold plus 50 gold and 5 crystals
// becomes 150 gold and 5 crystals.
void addCosts(Value& sum, const Value& costs) {
  for (const Value& cost : costs.items()) {
    size_t i = 0;
    while (i < sum.size() && sum[i]["id"] != cost["id"]) ++i;
    if (i == sum.size())
      sum.add(cost);
    else
      sum.edit(i).set("amount", sum[i]["amount"].asInt() + cost["amount"].asInt());
  }
}

EquipGrowth EquipGrowth::of(const Value& piece) {
  return {EquipPrototype::find(piece["id"].text()), piece["level"].asInt32(1), piece["star"].asInt32(),
          piece["enchant"]["itemId"].asText()};
}

int EquipGrowth::getBagSize() { return DataReader::getConfigValue("Equip_BagSize").asInt32(); }

int EquipGrowth::getLevelLimit() const { return findEquipStar(star)["LevelLimit"].asInt32(); }

bool EquipGrowth::isAtTopStar() const {
  // Pieces below SSR count as finished at any star; for others the table's last star is the top.
  return prototype->getRarity() < EquipRarityType::SSR || !findEquipStar(star + 1);
}

std::vector<EquipAttr> EquipGrowth::getAttrList() const {
  const double rate = findEquipStar(star)["AttrRate"].asNumber(1);
  std::vector<EquipAttr> attrs;
  // Rounds only after the star's rate: base 100 and growth 10 at level 5 with rate 1.5 give 140 *
  // 1.5 = 210.
  for (const auto& [attrType, base, grow] : prototype->getAttrs())
    attrs.push_back({attrType, static_cast<int64_t>(tolerantFloor((base + grow * (level - 1)) * rate))});
  return attrs;
}

double EquipGrowth::getScore() const {
  double score = 0;
  // Ten points of HP weigh as much as one point of another attribute.
  for (const auto& [attrType, attrNum] : getAttrList())
    score += static_cast<double>(attrNum) / (attrType == HeroAttributeType::kHp ? 10 : 1);
  return score;
}

int EquipGrowth::getSkillLevel() const {
  if (prototype->getSkill().empty()) return 0;
  // The skill level is the number of thresholds reached: with 1, 10 and 20, a piece at level 12
  // has skill level 2.
  return static_cast<int>(std::ranges::count_if(prototype->getConfig()["SkillLevels"].items(),
                                                [this](const Value& needed) { return level >= needed.asInt(); }));
}

// The row of a level holds the price of leaving it, as `listSpentOnLevels` relies on.
Value EquipGrowth::getLevelCost(int level) {
  const Value& step = DataReader::getRecordById("EquipLevel", level);
  return Value::list(
      {makeEquipCost("IR_Gold", step["CostGold"]), makeEquipCost("IM_SoulCrystal", step["CostCrystal"])});
}

Value EquipGrowth::getStarCost(int toStar) const {
  const Value& step = findEquipStar(toStar);
  // No cost for a star that the table lacks or that the piece had from the start.
  if (!step || toStar <= prototype->getInitialStar()) return Value::list();
  Value costs = Value::list({makeEquipCost("IR_Gold", step["CostGold"])});
  addCosts(costs, step["CostItem"]);
  return costs;
}

Value EquipGrowth::listSpentOnLevels() const {
  // The sums are kept by level, since a bag full of pieces may be decomposed at once.
  static std::vector<Value> sums{Value::list(), Value::list()};
  // Index n holds the cost of getting from level 1 to n, so 0 and 1 start empty. For level 3 the
  // loop adds the rows 1 and 2.
  while (std::ssize(sums) <= level) {
    Value sum = sums.back();
    addCosts(sum, getLevelCost(static_cast<int>(sums.size()) - 1));
    sums.push_back(std::move(sum));
  }
  return sums[static_cast<size_t>(std::max(level, 1))];
}

Value EquipGrowth::listSpentOnStars() const {
  Value spent = Value::list();
  for (int step = prototype->getInitialStar() + 1; step <= star; ++step) addCosts(spent, getStarCost(step));
  return spent;
}

Value EquipGrowth::listSpent() const {
  Value spent = listSpentOnLevels();
  addCosts(spent, listSpentOnStars());
  // `getStarCost` leaves out the stones, so they are added here, one for each star gained: three
  // from star 2 to star 5.
  if (const int gained = star - prototype->getInitialStar(); gained > 0)
    addCosts(spent, Value::list({makeEquipCost(prototype->getStoneId(), gained)}));
  if (MagicRules::findBadge(badgeId)) addCosts(spent, Value::list({makeEquipCost(badgeId, 1)}));
  return spent;
}

Value EquipGrowth::listDecomposed() const {
  Value returned = prototype->getConfig()["Decompose"];
  addCosts(returned, listSpent());
  return returned;
}
