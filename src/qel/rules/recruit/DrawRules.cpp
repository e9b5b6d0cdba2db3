/*
 * Works out what a draw costs and what the pools can give. getPrice chooses between a free draw,
 * coupons and the currency, and getToppedUpCosts builds on it to mix coupons with currency.
 * getContent and listPrizes read the tables once and keep the results in static maps, from which
 * listPosterHeroes gathers its heroes.
 */
#include "qel/rules/recruit/DrawRules.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "database/DataReader.h"
#include "qel/rules/RewardType.h"

namespace {

Value makeDrawCost(const Value& code, int64_t amount) { return Value::map({{"code", code}, {"amount", amount}}); }

bool hasRestedEnough(const Value& card, const DrawStanding& standing, const DrawPriceOptions& options) {
  // Only this pool makes the player wait between free draws, and without a current time the wait
  // isn't checked.
  if (card["Id"].text() != RecruitPoolId::kHeroGoldOne || !options.curTimeMs) return true;
  const int64_t seconds = options.cdSeconds.value_or(DrawRules::getFreeDrawCdSeconds(card["Id"].text()));
  return *options.curTimeMs - standing.lastFreeMs >= seconds * 1000;
}

Value collectPrizes(const Value& row) {
  Value prizes = Value::list();
  auto add = [&](const Value& code, int64_t amount) {
    // RewardKind::find must know the code, since its result is dereferenced.
    prizes.add(makeDrawCost(code, amount).set("type", RewardKind::find(code.text())->type));
  };
  for (const Value& reward : row["Reward"].items()) add(reward["code"], reward["amount"].asInt());
  // A row may name fixed rewards, a rarity or both. With a rarity, everything of that rarity in
  // the matching table is added as well.
  if (!row["Rarity"].isOn()) return prizes;
  const std::string_view kind = row["Kind"].text();
  // The story heroes are left out only as whole heroes; their fragments can still be prizes.
  const Value outside = kind == "HERO" ? DataReader::getConfigValue("DrawCard_StoryHeroes") : Value();
  for (const auto& [id, thing] : DataReader::getDataTable(kind == "EQUIP" ? "EquipBase" : "HeroBase").entries())
    if (thing["Rarity"] == row["Rarity"] && std::ranges::count(outside.items(), Value(id)) == 0)
      add(kind == "FRAGMENT" ? thing["ItemId"] : Value(id), row["Amount"].asInt(1));
  return prizes;
}

}  // namespace

// Rounds up, so a cost of 5 at a CostOff of 0.5 becomes 3, not 2.
int64_t DrawPrice::getAmount() const { return static_cast<int64_t>(std::ceil(count)); }
Value DrawPrice::toCosts() const { return Value::list({makeDrawCost(costId, getAmount())}); }

DrawPrice DrawRules::getPrice(const Value& card, const DrawStanding& standing, const DrawPriceOptions& options) {
  const bool isDailyFree = standing.dailyFreeTimes > 0;
  const bool isFree =
      (standing.freeTimes > 0 && hasRestedEnough(card, standing, options)) || (isDailyFree && !options.ignoreDailyFree);
  const std::string currency = card["CostType"].asText();
  // With skipFree, the ordinary free draws are passed over, but a daily free one still makes the
  // price 0, whatever ignoreDailyFree says.
  if (options.skipFree ? isDailyFree : isFree) return {currency, 0, isDailyFree};
  // Coupons are used here only if they cover the whole CouponCost.
  if (standing.usesCoupons && card["CouponCost"].isOn() && standing.coupons >= card["CouponCost"].asInt())
    return {card["Coupon"].asText(), card["CouponCost"].asNumber(), isDailyFree};
  return {currency, card["Cost"].asNumber() * (standing.saleTimes > 0 ? card["CostOff"].asNumber(1) : 1), isDailyFree};
}

Value DrawRules::getToppedUpCosts(const Value& card, const DrawStanding& standing, const DrawPriceOptions& options) {
  const DrawPrice price = getPrice(card, standing, options);
  const int64_t needed = card["CouponCost"].asInt(), missing = needed - standing.coupons;
  // Past this line the player has some coupons but too few, so `needed` is above 0 and can be
  // divided by.
  if (price.isFree() || !standing.usesCoupons || standing.coupons <= 0 || missing <= 0) return price.toCosts();
  // All coupons are spent, and currency pays for the missing share. With 4 of 10 coupons and a
  // Cost of 300, that is 6 * 300 / 10 = 180, rounded down where it doesn't divide evenly.
  return Value::list({makeDrawCost(card["Coupon"], standing.coupons),
                      makeDrawCost(card["CostType"], missing * card["Cost"].asInt() / needed)});
}

int64_t DrawRules::getFreeDrawCdSeconds(std::string_view poolId) {
  for (const auto& [id, constant] : RecruitFreeDrawCD)
    if (id == poolId) return DataReader::getConfigValue(constant).asInt();
  return 0;
}

std::string DrawRules::getFreeDrawHeroId(std::string_view poolId) {
  if (poolId == RecruitPoolId::kHeroDiamondOnce) return DataReader::getConfigValue("DrawCard_free_HeroID").asText();
  if (poolId != RecruitPoolId::kEquipOnce) return {};
  return DataReader::getConfigValue("Equip_Recruit_free_HeroID")["heroid"].asText();
}

int64_t DrawRules::getHeroineCdSeconds(std::string_view skillId, int level) {
  const Value& effectId = DataReader::getDataByNameIdAndKey("Skill", skillId, "SpecialEffect")[0];
  const Value& resetIds =
      DataReader::getDataByNameIdAndKey("SkillSpecialEffect", effectId.text(), "Parameter")["targetId"];
  // Levels count from 1 and the list from 0, so a lower level must return before the lookup.
  if (level < 1) return 0;
  return DataReader::getDataByNameIdAndKey("Reset", resetIds[level - 1].text(), "ResetSystem")["cd"].asInt();
}

const std::vector<Value>& DrawRules::getContent(std::string_view contentId) {
  static std::map<std::string, std::vector<Value>, std::less<>> contents;
  // The table is grouped by pool on the first call, and later calls reuse the groups.
  if (contents.empty())
    for (const auto& [id, row] : DataReader::getDataTable("DrawCardContent").entries())
      contents[row["Pool"].asText()].push_back(row);
  // An unknown id adds an empty list. References returned earlier stay valid, because std::map
  // doesn't move its elements.
  return contents[std::string(contentId)];
}

const Value& DrawRules::listPrizes(const Value& row) {
  static std::map<std::string, Value, std::less<>> prizes;
  // Prizes are kept by the row's `Id`, so rows must not share one.
  if (const auto known = prizes.find(row["Id"].text()); known != prizes.end()) return known->second;
  return prizes.emplace(row["Id"].asText(), collectPrizes(row)).first->second;
}

std::vector<std::string> DrawRules::listPosterHeroes() {
  // This must be a copy, as sorting the shared list would change the order for other callers of
  // getContent.
  std::vector<Value> rows =
      getContent(DataReader::requireRecordById("DrawCard", RecruitPoolId::kHeroDiamondOnce)["Content"].text());
  // The highest rarity comes first, and rows of equal rarity keep their table order.
  std::ranges::stable_sort(rows, std::greater(), [](const Value& row) { return row["Rarity"].asInt(); });
  std::vector<std::string> heroIds;
  for (const Value& row : rows)
    if (row["Kind"] == "HERO" && row["Rarity"].asInt() >= kTopRarity)
      for (const Value& prize : listPrizes(row).items()) heroIds.push_back(prize["code"].asText());
  return heroIds;
}
