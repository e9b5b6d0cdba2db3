#pragma once

#include <bit>

#include "qel/battle/core/field/BattleField.h"

// A set of units on the field, in the field's order. Sets are cheap and combine like this:
//
//   env.enemyUnits() & env.colOf(target) & env.frontRow()     in both
//   env.enemyUnits() - env.oneself(target)                    in the first, but not in the second
//
// A set holds cells and not units, so use it only in the step that has made it. To remember a unit, keep a pointer.
class Units {
 public:
  Units(const BattleField& field, uint32_t cells) : _field(&field), _cells(cells & field.getUnits()) {}

  int size() const { return std::popcount(_cells); }
  bool empty() const { return _cells == 0; }
  uint32_t getCells() const { return _cells; }
  // Returns the first unit in the field's order, or null if the set is empty.
  BattleFighter* first() const { return _cells ? _field->getUnitAt(std::countr_zero(_cells)) : nullptr; }

  friend Units operator&(Units a, Units b) { return {*a._field, a._cells & b._cells}; }
  friend Units operator|(Units a, Units b) { return {*a._field, a._cells | b._cells}; }
  friend Units operator-(Units a, Units b) { return {*a._field, a._cells & ~b._cells}; }

  class Iterator {
   public:
    Iterator(const BattleField* field, uint32_t cells) : _field(field), _cells(cells) {}
    BattleFighter& operator*() const { return *_field->getUnitAt(std::countr_zero(_cells)); }
    Iterator& operator++() {
      _cells &= _cells - 1;
      _cells &= _field->getUnits();
      return *this;
    }
    bool operator!=(const Iterator& other) const { return _cells != other._cells; }

   private:
    const BattleField* _field;
    uint32_t _cells;
  };
  Iterator begin() const { return {_field, _cells}; }
  Iterator end() const { return {_field, 0}; }

 private:
  const BattleField* _field;
  uint32_t _cells;
};
