#include "qel/gameplay/contests/wof/view/map/WOFCamera.h"

#include <algorithm>
#include <cmath>

void WOFCamera::moveToLoic(Vec2 logic, float seconds) {
  _scrollView.scrollToPosition(getHalfWindow() - _mapInf.toPixel(logic), seconds);
}

bool WOFCamera::returnToMap() {
  const Vec2 logic = _mapInf.toLogic(getCenterPixel());
  const WOFSize dimension = _mapInf.getDimension();
  const Vec2 nearest{std::clamp(logic.x, -0.5f, static_cast<float>(dimension.width) - 0.5f),
                     std::clamp(logic.y, -0.5f, static_cast<float>(dimension.height) - 0.5f)};
  if (nearest == logic) return false;
  _scrollView.setInnerContainerPosition(getHalfWindow() - _mapInf.toPixel(nearest));
  return true;
}

WOFVisibleRect WOFCamera::getVisibleRect() const {
  const Size cell = _mapInf.getGridSize();
  const float across = (_scrollView.getWidth() + WOFConfig::CameraAreaPlus.width) / cell.width +
                       (_scrollView.getHeight() + WOFConfig::CameraAreaPlus.height) / cell.height;
  const int side = std::min(static_cast<int>(std::ceil(across)), WOFConfig::requestRegionDistance);
  const WOFCell center = WOFToCell(_mapInf.toLogic(getCenterPixel()));
  const WOFSize dimension = _mapInf.getDimension();
  return {{std::clamp(center.x, 0, dimension.width - 1), std::clamp(center.y, 0, dimension.height - 1)}, {side, side}};
}

std::vector<WOFCell> WOFCamera::getVisibleCells() const {
  const WOFVisibleRect rect = getVisibleRect();
  const Vec2 center = getCenterPixel(),
             reach = getHalfWindow() + Vec2{WOFConfig::CameraAreaPlus.width, WOFConfig::CameraAreaPlus.height} * 0.5f;
  std::vector<WOFCell> cells = WOFContainGrid(rect.center, rect.size, _mapInf.getDimension());
  std::erase_if(cells, [&](WOFCell cell) {
    const Vec2 way = _mapInf.toPixel(WOFToPoint(cell)) - center;
    return std::abs(way.x) > reach.x || std::abs(way.y) > reach.y;
  });
  return cells;
}
