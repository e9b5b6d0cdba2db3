/*
 * Counts the different cards of each sect and type in a row and turns the counts into percentages.
 * The constructor takes all it needs from the slots and keeps no link to them, so after a change
 * of cards a new object is needed. The steps come from the configuration, are read once, and are
 * looked up whenever bonds are listed or summed.
 */
#include "qel/rules/autoChess/ChessBonds.h"

#include <algorithm>
#include <cmath>

#include "database/DataReader.h"

namespace {

// The percentages of a bond by the number of its cards. The last one also counts for more cards.
class BondSteps {
 public:
  explicit BondSteps(const Value& fractions) {
    for (const Value& fraction : fractions.items())
      _percents.push_back(static_cast<int>(std::lround(fraction.asNumber() * 100)));
  }
  static const BondSteps& ofSects() {
    static const BondSteps steps(DataReader::getConfigValue("AutoChessGame_SectUp"));
    return steps;
  }
  static const BondSteps& ofTypes() {
    static const BondSteps steps(DataReader::getConfigValue("AutoChessGame_TypeUp"));
    return steps;
  }

  int getFullCount() const { return static_cast<int>(_percents.size()); }
  int getPercent(int count) const {
    // With steps of 0, 10 and 20 percent, 2 cards give 10, and 5 cards give 20 like 3. The check
    // below covers a count of 0 and an empty list.
    const int step = std::min(count, getFullCount());
    return step > 0 ? _percents[static_cast<size_t>(step - 1)] : 0;
  }

 private:
  std::vector<int> _percents;
};

}  // namespace

ChessBonds::ChessBonds(const ChessSlots& slots) {
  for (auto card = slots.begin(); card != slots.end(); ++card) {
    if (!*card) continue;
    // Comes before the test for repeats, since each copy adds its combat even though only the
    // first counts for the bonds.
    _plainCombat += card->getCombat();
    // Searches only the slots before this one; the search ends at `card` itself if none of them
    // has the same `info`. A gold and a plain copy share their `info` and so count once.
    if (std::ranges::find(slots.begin(), card, card->info, &ChessCard::info) != card) continue;
    ++_sects[card->info->sect];
    ++_types[card->info->type];
  }
}

int ChessBonds::getCount(std::string_view sectOrType) const {
  for (const Bond& bond : list())
    if (bond.key == sectOrType) return bond.count;
  return 0;
}

std::vector<ChessBonds::Bond> ChessBonds::list() const {
  std::vector<Bond> bonds;
  const auto add = [&](std::string_view key, bool isSect, int count) {
    const BondSteps& steps = isSect ? BondSteps::ofSects() : BondSteps::ofTypes();
    if (count > 0) bonds.push_back({key, isSect, count, steps.getFullCount(), steps.getPercent(count)});
  };
  // The position in `_sects` is also the index in `kChessSects`, as it is in
  // `ChessCardInfo::sect`; the types work the same way.
  for (size_t sect = 0; sect < _sects.size(); ++sect) add(kChessSects[sect], true, _sects[sect]);
  for (size_t type = 0; type < _types.size(); ++type) add(kChessTypes[type], false, _types[type]);
  return bonds;
}

// Percentages add up and don't multiply: bonds of 10 and 20 give 30, with which `raise` turns 155
// into 155 * 130 / 100 = 201, dropping the fraction.
int ChessBonds::getTotalPercent() const {
  int percent = 0;
  for (const int count : _sects) percent += BondSteps::ofSects().getPercent(count);
  for (const int count : _types) percent += BondSteps::ofTypes().getPercent(count);
  return percent;
}
