#pragma once

#include <vector>

#include "engine/Geometry.h"
#include "engine/widgets/ScrollViews.h"
#include "qel/gameplay/contests/wof/WOFConfig.h"
#include "qel/gameplay/contests/wof/model/map/WOFMapInf.h"
#include "qel/rules/wof/WOFCell.h"

// In cells.
struct WOFVisibleRect {
  WOFCell center;
  WOFSize size;
};

// Which part of the map is on the screen.
class WOFCamera {
 public:
  WOFCamera(const WOFMapInf& mapInf, ScrollView& scrollView) : _mapInf(mapInf), _scrollView(scrollView) {}

  // Also to a point between cells.
  void moveToLoic(Vec2 logic, float seconds = WOFConfig::CameraMoveTime);
  // When the middle of the screen has left it for the water around it. Gives whether it had.
  bool returnToMap();
  // The screen with a margin.
  WOFVisibleRect getVisibleRect() const;
  // Those of the rectangle, without its corners that reach far off the screen.
  std::vector<WOFCell> getVisibleCells() const;

 private:
  Vec2 getHalfWindow() const { return {_scrollView.getWidth() / 2, _scrollView.getHeight() / 2}; }
  Vec2 getCenterPixel() const { return getHalfWindow() - _scrollView.getInnerContainerPosition(); }

  const WOFMapInf& _mapInf;
  ScrollView& _scrollView;
};
