/*
 * Keeps units on the cells of both sides and picks targets among them. enter and leave change the
 * cell array, the occupancy mask and the unit's own cell number together, so that the three agree.
 * The searches go through a side's cells by number and skip units that are invisible or dying.
 */
#include "qel/battle/core/field/BattleField.h"

#include <cstdlib>

#include "foundation/Random.h"
#include "qel/battle/core/field/BattleFighter.h"

void BattleField::enter(BattleFighter& unit, Side side, int cellNo) {
  const int bit = bitOf(side, cellNo);
  _cells[bit] = &unit;
  _occupied |= 1u << bit;
  unit.setCell(cellNo);
}

void BattleField::leave(BattleFighter& unit) {
  // Cell 0 means off the field, so leaving twice does nothing.
  if (!unit.getCell()) return;
  const int bit = bitOf(unit.getSide(), unit.getCell());
  _cells[bit] = nullptr;
  _occupied &= ~(1u << bit);
  unit.setCell(0);
}

namespace {

bool isTarget(const BattleFighter* unit) { return unit && unit->isVisible() && !unit->isDying(); }

}  // namespace

BattleFighter* BattleField::searchPrimaryTarget(Side side, int cellNo) const {
  if (cellNo < 1 || cellNo > kMostPlaces) cellNo = 1;
  BattleFighter* best = nullptr;
  int bestRank = INT32_MAX;
  for (int cell = 1; cell <= _capacity; ++cell) {
    BattleFighter* unit = getUnit(side, cell);
    if (!isTarget(unit)) continue;
    // The wanted cell's row comes before all others. In a row the nearest column comes first, the lower one on ties.
    const int row = rowOf(cell) == rowOf(cellNo) ? 0 : rowOf(cell);
    // For wanted cell 5, cell 4 ranks 0 + 10 + 1 = 11, cell 6 ranks 13 and cell 2 ranks 200 - 100
    // + 2 = 102.
    const int rank = row * 100 + std::abs(columnOf(cell) - columnOf(cellNo)) * 10 + columnOf(cell);
    if (rank < bestRank) {
      best = unit;
      bestRank = rank;
    }
  }
  return best;
}

BattleFighter* BattleField::randomSelectPrimaryTarget(Side side, Random& random) const {
  BattleFighter* targets[kMostPlaces];
  int count = 0;
  for (int cell = 1; cell <= _capacity; ++cell)
    if (BattleFighter* unit = getUnit(side, cell); isTarget(unit)) targets[count++] = unit;
  return count ? targets[random.random(count) - 1] : nullptr;
}
