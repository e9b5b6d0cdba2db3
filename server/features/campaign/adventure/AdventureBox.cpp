#include "server/features/campaign/adventure/AdventureBox.h"

#include <algorithm>

#include "qel/rules/stage/AdventureRules.h"
#include "server/features/campaign/adventure/Adventure.h"

namespace AdventureBox {
namespace {

using AdventureRules::addProduce;
using AdventureRules::listWholeThings;
using AdventureRules::produce;

Value getRecords(const Record& player) { return player.get("saStages.timeRewards"); }

// Returns when the box is full. Each item in it has a record, and all records hold the same time. Without records, it
// is as if the box began to fill now.
int64_t getEndTime(const Record& player) {
  const Value records = getRecords(player);
  if (records.empty()) return player.getServer().now() + AdventureRules::getSecondsToFill();
  return records.entries().front().value["endTime"].asInt();
}

// Returns what the box holds now, as item ids to amounts, which may be fractions.
Value getContents(const Record& player) {
  const Value records = getRecords(player);
  const int64_t until = std::min(player.getServer().now(), getEndTime(player));
  Value contents = Value::map();
  for (const auto& [itemId, record] : records.entries())
    contents.set(itemId, record["amountlong"].asNumber() +
                             produce(record["saAdAmount"].asNumber(), record["lastUpdatePassTs"].asInt(), until));
  return contents;
}

void keep(Record& player, const Value& contents, int64_t endTime) {
  const int64_t now = std::min(player.getServer().now(), endTime);
  const Value output = Adventure::getOutput(player);
  for (const auto& [itemId, perHour] : output.entries()) {
    const double amount = contents[itemId].asNumber();
    player.update({"saStages", "timeRewards", itemId},
                  Value::map({{"itemId", itemId},
                              {"amountlong", amount},
                              {"lastUpdatePassTs", now},
                              {"saAdAmount", perHour},
                              {"endTime", endTime},
                              {"maxAmountlong", amount + produce(perHour.asNumber(), now, endTime)}}));
  }
}

}  // namespace

bool isFilling(const Record& player) { return !getRecords(player).empty(); }

int64_t getFilledSeconds(const Record& player) {
  return AdventureRules::getFilledSeconds(getEndTime(player), player.getServer().now());
}

void renew(Record& player) { keep(player, getContents(player), getEndTime(player)); }

void hasten(Record& player, int64_t seconds) {
  keep(player, addProduce(getContents(player), Adventure::getOutput(player), seconds), getEndTime(player) - seconds);
}

// Empties the box, except for amounts that don't make a whole item yet.
Value empty(Record& player) {
  const Value contents = getContents(player);
  Value rest = Value::map();
  for (const auto& [itemId, amount] : contents.entries())
    rest.set(itemId,
             std::max(0.0, amount.asNumber() - static_cast<double>(AdventureRules::getWhole(amount.asNumber()))));
  keep(player, rest, player.getServer().now() + AdventureRules::getSecondsToFill());
  return listWholeThings(contents);
}

Value listOutput(const Record& player, int64_t seconds) {
  return listWholeThings(addProduce({}, Adventure::getOutput(player), seconds));
}

}  // namespace AdventureBox
