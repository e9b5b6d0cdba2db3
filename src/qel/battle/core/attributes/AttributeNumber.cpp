/*
 * Keeps the shares of a number in two trees of named items, one that raises and one that lowers,
 * once the plain sums in the header aren't enough. itemOf creates the trees at first use and finds
 * an item by its path, and valueWithItems evaluates both and combines them with the base. From
 * then on the short forms of add and remove go to the trees too, until clearBuffItems drops them.
 */
#include "qel/battle/core/attributes/AttributeNumber.h"

#include <algorithm>
#include <utility>
#include <vector>

// The two roots are items as well. They have isSum false, so they are worth as much as their
// largest item.
struct AttributeNumber::Item {
  Name name;
  bool isSum = false;
  double sum = 0;
  std::vector<double> numbers, limits;
  std::vector<Item> items;

  // Returns what the item is worth. Drops the items inside it that are worth nothing.
  double value() {
    double inner = 0;
    // A dropped item loses its limits with it. getItem makes a new one when the name is used
    // again.
    std::erase_if(items, [&](Item& item) {
      const double worth = item.value();
      if (worth > 0) inner = isSum ? inner + worth : std::max(inner, worth);
      return worth <= 0;
    });
    double worth = isSum ? sum + inner : inner;
    if (!isSum && !numbers.empty()) worth = std::max(worth, *std::max_element(numbers.begin(), numbers.end()));
    // Limits come last, after the inner items: a sum of 10 with an inner 5 and a limit of 12 is
    // worth 12.
    for (double limit : limits) worth = std::min(worth, limit);
    return worth;
  }

  // The reference holds only until another item is added to the same list or one is dropped.
  Item& getItem(Name itemName) {
    for (Item& item : items)
      if (item.name == itemName) return item;
    Item item;
    item.name = itemName;
    item.isSum = !itemName.text().starts_with('?');
    return items.emplace_back(std::move(item));
  }
};

namespace {

// Removes a single match, so two buffs with equal numbers don't take away each other's share. The
// number must be exactly the one that was added.
void removeOne(std::vector<double>& numbers, double number) {
  const auto found = std::find(numbers.begin(), numbers.end(), number);
  if (found != numbers.end()) numbers.erase(found);
}

}  // namespace

AttributeNumber::AttributeNumber(double base) : _base(base) {}
// These are defined here because destroying _items needs the complete Item.
AttributeNumber::AttributeNumber(AttributeNumber&&) noexcept = default;
AttributeNumber& AttributeNumber::operator=(AttributeNumber&&) noexcept = default;
AttributeNumber::~AttributeNumber() = default;

AttributeNumber::Item& AttributeNumber::itemOf(Direction direction, const ItemPath& path) {
  if (!_items) {
    _items = std::make_unique<Item[]>(2);
    // Moves the sums into "+a", so that shares added before the trees existed still count and can
    // be removed.
    for (Direction side : {kRaise, kLower})
      if (_sums[side] > 0) _items[side].getItem("+a").sum = std::exchange(_sums[side], 0);
  }
  Item* item = &_items[direction];
  for (Name name : path) item = &item->getItem(name);
  return *item;
}

void AttributeNumber::add(Direction direction, const ItemPath& path, double number) {
  Item& item = itemOf(direction, path);
  if (item.isSum)
    item.sum += number;
  else
    item.numbers.push_back(number);
}

void AttributeNumber::remove(Direction direction, const ItemPath& path, double number) {
  Item& item = itemOf(direction, path);
  if (item.isSum)
    item.sum -= number;
  else
    removeOne(item.numbers, number);
}

void AttributeNumber::addUpperLimit(Direction direction, const ItemPath& path, double limit) {
  itemOf(direction, path).limits.push_back(limit);
}

void AttributeNumber::removeUpperLimit(Direction direction, const ItemPath& path, double limit) {
  removeOne(itemOf(direction, path).limits, limit);
}

void AttributeNumber::clearBuffItems() {
  _items.reset();
  _sums[kRaise] = _sums[kLower] = 0;
}

double AttributeNumber::valueWithItems() { return combine(_base, _items[kRaise].value(), _items[kLower].value()); }
