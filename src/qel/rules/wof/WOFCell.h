#pragma once

#include <compare>
#include <vector>

#include "foundation/Value.h"

// A cell of the world map, counted from the map's left corner: x grows to the lower right, y to the upper right.
struct WOFCell {
  int x = 0, y = 0;

  // Converts from and to [x, y].
  static WOFCell of(const Value& pos) { return {pos[0].asInt32(), pos[1].asInt32()}; }
  Value toValue() const { return Value::list({x, y}); }

  friend auto operator<=>(const WOFCell&, const WOFCell&) = default;
};

// A size in cells.
struct WOFSize {
  int width = 0, height = 0;

  static WOFSize of(const Value& size) { return {size[0].asInt32(), size[1].asInt32()}; }
  bool contains(WOFCell cell) const { return cell.x >= 0 && cell.y >= 0 && cell.x < width && cell.y < height; }
};

// Returns the distance in a straight line in cells, rounded up.
int WOFGetMoveDistance(WOFCell from, WOFCell to);
// Returns the cells of a rectangle that are on the map. A side of even length has its centre on the lower one of its
// two middle cells.
std::vector<WOFCell> WOFContainGrid(WOFCell center, WOFSize size, WOFSize dimension);
bool WOFContainPos(const std::vector<WOFCell>& cells, WOFCell cell);
// Returns the neighbours that are on the map, up to eight.
std::vector<WOFCell> WOFGetNeighbours(WOFCell cell, WOFSize dimension);
