/*
 * Raises levels in place, one per pass. Each pass picks a piece, prices its next level and stops
 * at the first price that can't be met.
 */
#include "qel/rules/equip/EquipLevelUps.h"

#include <algorithm>

namespace {

EquipGrowth* findLowestBelowLimit(std::span<EquipGrowth> pieces) {
  EquipGrowth* lowest = nullptr;
  // The strict `<` leaves a tie to the earlier piece: of levels 3, 3 and 5, the first one rises.
  for (EquipGrowth& piece : pieces)
    if (!piece.isAtLevelLimit() && (!lowest || piece.level < lowest->level)) lowest = &piece;
  return lowest;
}

}  // namespace

EquipLevelUps levelUpLowestFirst(std::span<EquipGrowth> pieces,
                                 const Callback<int64_t(std::string_view itemId)>& held) {
  EquipLevelUps done;
  while (EquipGrowth* lowest = findLowestBelowLimit(pieces)) {
    // Check the whole running total, not just this level's price. It is built in a copy, so a
    // level that can't be paid for leaves `done` as it was.
    Value price = done.price;
    addCosts(price, EquipGrowth::getLevelCost(lowest->level));
    const auto isHeld = [&](const Value& cost) { return held(cost["id"].text()) >= cost["amount"].asInt(); };
    if (!std::ranges::all_of(price.items(), isHeld)) break;
    done.price = std::move(price);
    ++lowest->level;
    ++done.levels;
  }
  return done;
}
