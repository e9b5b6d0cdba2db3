/*
 * Turns beaten bosses into an hourly output, and elapsed time into the contents of the box.
 * Amounts stay fractional while they gather, and `listWholeThings` cuts them to whole things only
 * for the payout.
 */
#include "qel/rules/stage/AdventureRules.h"

#include <algorithm>

#include "database/DataReader.h"
#include "foundation/Floor.h"
#include "qel/rules/heroes/TeamRules.h"

namespace AdventureRules {

int64_t getSecondsToOpen() { return kHour * DataReader::getConfigValue("Adventure_BoxHours")["open"].asInt(); }

int64_t getSecondsToFill() { return kHour * DataReader::getConfigValue("Adventure_BoxHours")["full"].asInt(); }

int64_t getFilledSeconds(int64_t endTime, int64_t now) {
  // With 12 hours to fill and 1 hour left, this is 43200 - 3600 = 39600. After `endTime` it stays
  // at 43200, so a full box earns nothing more.
  return std::clamp<int64_t>(getSecondsToFill() - (endTime - now), 0, getSecondsToFill());
}

double produce(double perHour, int64_t from, int64_t until) {
  return perHour * static_cast<double>(std::max<int64_t>(0, until - from)) / kHour;
}

int64_t getWhole(double amount) { return static_cast<int64_t>(tolerantFloor(amount)); }

Value addProduce(Value contents, const Value& output, int64_t seconds) {
  for (const auto& [itemId, perHour] : output.entries())
    contents.set(itemId, contents[itemId].asNumber() + produce(perHour.asNumber(), 0, seconds));
  return contents;
}

Value listWholeThings(const Value& contents) {
  Value rewards = Value::list();
  for (const auto& [itemId, amount] : contents.entries())
    if (const int64_t whole = getWhole(amount.asNumber()); whole > 0)
      rewards.add(Value::map({{"code", itemId}, {"amount", whole}}));
  return rewards;
}

void addOutput(Value& output, const Value& pointRecord, int stars) {
  // Rewards add up: two stars earn entries 0 and 1 together.
  for (int star = 0; star < stars; ++star)
    for (const auto& [itemId, amount] : pointRecord["TimeReward"][star].entries())
      output.set(itemId, output[itemId].asNumber() + amount.asNumber());
}

// In a list of two, boss 3 gets the second entry. `boss` must be at least 1.
const Value& getOfBoss(const Value& list, int boss) { return list[boss - 1] ? list[boss - 1] : list[list.size() - 1]; }

std::string_view getTeamType(int boss) {
  return boss == 2 ? TeamType::kAdventure2Star : boss == 3 ? TeamType::kAdventure3Star : TeamType::kAdventure;
}

}  // namespace AdventureRules
