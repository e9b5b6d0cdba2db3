#pragma once

#include <cstdint>

#include "qel/battle/core/basics/BattleTypes.h"

class BattleFighter;
class Random;

// The cells of both sides. A side's places are numbered row by row, three to a row: 1 to 3 in front,
// 4 to 6 behind them, and so on; the column is 1 to 3.
class BattleField {
 public:
  static constexpr int kMostPlaces = 12;  // on each side

  explicit BattleField(int capacity) : _capacity(capacity < kMostPlaces ? capacity : kMostPlaces) {}
  int getCapacity() const { return _capacity; }

  static constexpr int rowOf(int cellNo) { return (cellNo - 1) / 3 + 1; }
  static constexpr int columnOf(int cellNo) { return (cellNo - 1) % 3 + 1; }
  // A set of cells is a mask: side A's cells come first, then side B's, by number. This is also the field's order.
  static constexpr int bitOf(Side side, int cellNo) { return (side == kBattleSideA ? 0 : kMostPlaces) + cellNo - 1; }
  static constexpr uint32_t maskOf(Side side) { return ((1u << kMostPlaces) - 1) << bitOf(side, 1); }

  uint32_t getUnits() const { return _occupied; }
  uint32_t getUnits(Side side) const { return _occupied & maskOf(side); }
  BattleFighter* getUnitAt(int bit) const { return _cells[bit]; }
  BattleFighter* getUnit(Side side, int cellNo) const { return _cells[bitOf(side, cellNo)]; }
  bool isEmptyCell(Side side, int cellNo) const { return cellNo >= 1 && cellNo <= _capacity && !getUnit(side, cellNo); }

  void enter(BattleFighter& unit, Side side, int cellNo);
  void leave(BattleFighter& unit);

  // Returns a unit of the side that can be hit: the one on the wanted cell, else one in its row, else one in the first
  // row that has any. In a row the nearest column comes first, the lower one on ties. Null if there is no such unit.
  BattleFighter* searchPrimaryTarget(Side side, int cellNo) const;
  BattleFighter* randomSelectPrimaryTarget(Side side, Random& random) const;

 private:
  int _capacity;
  uint32_t _occupied = 0;
  BattleFighter* _cells[2 * kMostPlaces] = {};
};
