#include "qel/rules/wof/WOFCell.h"

#include <algorithm>
#include <cmath>

int WOFGetMoveDistance(WOFCell from, WOFCell to) {
  const int x = to.x - from.x, y = to.y - from.y;
  return static_cast<int>(std::ceil(std::sqrt(x * x + y * y)));
}

std::vector<WOFCell> WOFContainGrid(WOFCell center, WOFSize size, WOFSize dimension) {
  const int left = center.x - (size.width - 1) / 2, low = center.y - (size.height - 1) / 2;
  std::vector<WOFCell> cells;
  for (int x = std::max(left, 0); x < std::min(left + size.width, dimension.width); ++x)
    for (int y = std::max(low, 0); y < std::min(low + size.height, dimension.height); ++y) cells.push_back({x, y});
  return cells;
}

bool WOFContainPos(const std::vector<WOFCell>& cells, WOFCell cell) { return std::ranges::count(cells, cell) > 0; }

std::vector<WOFCell> WOFGetNeighbours(WOFCell cell, WOFSize dimension) {
  std::vector<WOFCell> cells;
  for (const int x : {cell.x, cell.x + 1, cell.x - 1})
    for (const int y : {cell.y, cell.y + 1, cell.y - 1})
      if (const WOFCell other{x, y}; other != cell && dimension.contains(other)) cells.push_back(other);
  return cells;
}
