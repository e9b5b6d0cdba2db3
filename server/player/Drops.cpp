/*
 * A roll first multiplies the rates that the listeners return for all its places. It then tests
 * each row of each place with its own random number, and merges what falls with the listeners'
 * extra rewards.
 */
#include "server/player/Drops.h"

#include "database/DataReader.h"
#include "foundation/Random.h"
#include "qel/rules/Rewards.h"
#include "server/player/Payout.h"

namespace {

std::span<const std::string> findDropsAt(std::string_view place) {
  // Built on the first call and kept until the process ends, so a later change of the table
  // wouldn't show here.
  static const auto kByPlace = [] {
    std::map<std::string, std::vector<std::string>, std::less<>> byPlace;
    for (const auto& [id, row] : DataReader::getDataTable("Drop").entries())
      byPlace[row["Where"].asText()].push_back(id);
    return byPlace;
  }();
  const auto found = kByPlace.find(place);
  return found == kByPlace.end() ? std::span<const std::string>() : found->second;
}

}  // namespace

Value Drops::roll(Record& player, std::initializer_list<std::string_view> places) {
  double rate = 1;
  for (std::string_view place : places)
    for (const auto& listener : kRate.getAll()) rate *= listener.function(player, place);

  Value lists = Value::list();
  for (std::string_view place : places) {
    for (const std::string& id : findDropsAt(place)) {
      const Value& row = DataReader::getRecordById("Drop", id);
      // A `Chance` of 25 needs a random number below 0.25. The rate changes the amount, not the
      // chance.
      if (Random::shared().random() * 100 < row["Chance"].asNumber()) lists.add(Payout::times(row["Reward"], rate));
    }
    for (const auto& listener : kExtra.getAll()) lists.add(listener.function(player, place));
  }
  return Rewards::merge(lists);
}
