#pragma once

#include <memory>

#include "foundation/Floor.h"
#include "qel/battle/core/basics/Name.h"
#include "qel/battle/core/basics/StateVisitor.h"

// A number that buffs raise and lower. Each buff adds its share to a named item, which either raises or lowers. The
// value is the base, plus the largest item that raises, less the largest one that lowers. An item named "+..." is the
// sum of its shares, one named "?..." is the largest of them. An item that is worth 0 or less is dropped when the
// number is next read.
// Most buffs use only the item "+a", which needs no memory of its own.
class AttributeNumber {
 public:
  enum Direction : uint8_t { kRaise, kLower };
  // The way to an item: {"+a"}, or {"?best", "+a"} for an item inside an item.
  using ItemPath = Names;

  explicit AttributeNumber(double base = 0);
  AttributeNumber(AttributeNumber&&) noexcept;
  AttributeNumber& operator=(AttributeNumber&&) noexcept;
  ~AttributeNumber();

  void setBase(double base) { _base = base; }
  // Adds a number to the item "+a", or takes it away again.
  void add(Direction direction, double number) {
    if (_items)
      add(direction, {"+a"}, number);
    else
      _sums[direction] += number;
  }
  void remove(Direction direction, double number) {
    if (_items)
      remove(direction, {"+a"}, number);
    else
      _sums[direction] -= number;
  }
  // Adds a number to any item, or takes it away again.
  void add(Direction direction, const ItemPath& path, double number);
  void remove(Direction direction, const ItemPath& path, double number);
  // Adds a limit to an item. The item never counts for more than the smallest of its limits.
  void addUpperLimit(Direction direction, const ItemPath& path, double limit);
  void removeUpperLimit(Direction direction, const ItemPath& path, double limit);
  void clearBuffItems();

  double value() {
    if (_items) return valueWithItems();
    for (double& sum : _sums)
      if (sum <= 0) sum = 0;
    return combine(_base, _sums[kRaise], _sums[kLower]);
  }

  // Results are whole multiples of 1/1048576, so that the same buffs give the same number everywhere.
  static double combine(double base, double raised, double lowered) {
    return tolerantFloor((base + raised - lowered) * 1048576 + 0.5) / 1048576;
  }

  void visitState(StateVisitor& visit) const {
    visit("base", _base);
    visit("raised", _sums[kRaise]);
    visit("lowered", _sums[kLower]);
  }

 private:
  struct Item;
  double valueWithItems();
  Item& itemOf(Direction direction, const ItemPath& path);

  double _base;
  double _sums[2] = {0, 0};
  std::unique_ptr<Item[]> _items;  // two: the items that raise, and those that lower; null as long as only "+a" is used
};
