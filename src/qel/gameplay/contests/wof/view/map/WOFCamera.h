#pragma once

#include <vector>

#include "engine/Geometry.h"
#include "engine/widgets/ScrollViews.h"
#include "qel/gameplay/contests/wof/WOFConfig.h"
#include "qel/gameplay/contests/wof/model/map/WOFMapInf.h"
#include "qel/rules/wof/WOFCell.h"

// A part of the map, in cells.
struct WOFVisibleRect {
  WOFCell center;
  WOFSize size;
};

// Which part of the map is on the screen.
class WOFCamera {
 public:
  WOFCamera(const WOFMapInf& mapInf, ScrollView& scrollView) : _mapInf(mapInf), _scrollView(scrollView) {}

  // Moves the camera to a cell, or to a point between cells.
  void moveToLoic(Vec2 logic, float seconds = WOFConfig::CameraMoveTime);
  // Moves the camera back if the middle of the screen has left the map for the water around it. Returns true if it had.
  bool returnToMap();
  // Returns the part of the map that is on the screen, with a margin.
  WOFVisibleRect getVisibleRect() const;
  // Returns the cells of `getVisibleRect`, without those in its corners that lie far off the screen.
  std::vector<WOFCell> getVisibleCells() const;

 private:
  Vec2 getHalfWindow() const { return {_scrollView.getWidth() / 2, _scrollView.getHeight() / 2}; }
  Vec2 getCenterPixel() const { return getHalfWindow() - _scrollView.getInnerContainerPosition(); }

  const WOFMapInf& _mapInf;
  ScrollView& _scrollView;
};
