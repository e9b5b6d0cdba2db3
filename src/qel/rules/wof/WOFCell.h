#pragma once

#include <compare>
#include <vector>

#include "foundation/Value.h"

// A place on the world map, counted from its left corner: x runs to the lower right, y to the upper right.
struct WOFCell {
  int x = 0, y = 0;

  // From [x, y], and back.
  static WOFCell of(const Value& pos) { return {pos[0].asInt32(), pos[1].asInt32()}; }
  Value toValue() const { return Value::list({x, y}); }

  friend auto operator<=>(const WOFCell&, const WOFCell&) = default;
};

// In cells.
struct WOFSize {
  int width = 0, height = 0;

  static WOFSize of(const Value& size) { return {size[0].asInt32(), size[1].asInt32()}; }
  bool contains(WOFCell cell) const { return cell.x >= 0 && cell.y >= 0 && cell.x < width && cell.y < height; }
};

// As the crow flies, rounded up.
int WOFGetMoveDistance(WOFCell from, WOFCell to);
// The cells of a rectangle, as far as the map goes. An even side has its centre on the lower middle cell.
std::vector<WOFCell> WOFContainGrid(WOFCell center, WOFSize size, WOFSize dimension);
bool WOFContainPos(const std::vector<WOFCell>& cells, WOFCell cell);
// Up to eight.
std::vector<WOFCell> WOFGetNeighbours(WOFCell cell, WOFSize dimension);
