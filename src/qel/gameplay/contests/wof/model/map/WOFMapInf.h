#pragma once

#include <cmath>
#include <string>

#include "engine/Geometry.h"
#include "foundation/Value.h"
#include "qel/gameplay/contests/wof/WOFConfig.h"
#include "qel/rules/wof/WOFAtlas.h"
#include "qel/rules/wof/WOFCell.h"

// The map's measures, its owner and its season.
class WOFMapInf {
 public:
  // Sets the size of a cell from that of its picture. The pictures overlap a little.
  void setGridSize(Size size) {
    _gridSize = {std::round(size.width) - WOFConfig::TextureOffset, std::round(size.height) - WOFConfig::TextureOffset};
  }
  Size getGridSize() const { return _gridSize; }
  void setDimension(WOFSize dimension) { _dimension = dimension; }
  WOFSize getDimension() const { return _dimension; }
  float getInsetOff() const { return _insetOff; }
  Size getMapSize() const {
    return {_dimension.width * _gridSize.width + 2 * _insetOff, _dimension.height * _gridSize.height + _insetOff};
  }

  // Convert a cell to the point in its middle, and back. Both also work between cells.
  Vec2 toPixel(Vec2 logic) const {
    return {_insetOff + (logic.x + logic.y + 1) * _gridSize.width / 2,
            (getMapSize().height + (logic.y - logic.x) * _gridSize.height) / 2};
  }
  Vec2 toLogic(Vec2 pixel) const {
    const float sum = (pixel.x - _insetOff) * 2 / _gridSize.width - 1,
                difference = (pixel.y * 2 - getMapSize().height) / _gridSize.height;
    return {(sum - difference) / 2, (sum + difference) / 2};
  }

  WOFCell getHomeLogic() const { return WOFAtlas::get().getHome(); }
  const std::string& getRid() const { return _rid; }
  // Returns 0 while the player has no map.
  int64_t getSeasonId() const { return _seasonId; }
  int64_t getSeasonEndMs() const { return _seasonEndMs; }

  void sync(const Value& data) {
    if (data.has("rid")) _rid = data["rid"].asText();
    _seasonId = data["seasonId"].asInt(_seasonId);
    _seasonEndMs = data["endTime"].asInt(_seasonEndMs);
  }

 private:
  Size _gridSize;
  WOFSize _dimension;
  float _insetOff = 750;
  std::string _rid;
  int64_t _seasonId = 0, _seasonEndMs = 0;
};

inline Vec2 WOFToPoint(WOFCell cell) { return {static_cast<float>(cell.x), static_cast<float>(cell.y)}; }
inline WOFCell WOFToCell(Vec2 logic) {
  return {static_cast<int>(std::lround(logic.x)), static_cast<int>(std::lround(logic.y))};
}
