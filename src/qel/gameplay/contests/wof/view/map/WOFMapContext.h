#pragma once

#include <string>

#include "engine/Geometry.h"
#include "foundation/Callback.h"
#include "qel/gameplay/contests/wof/model/map/WOFMap.h"
#include "qel/gameplay/contests/wof/model/map/WOFMapInf.h"
#include "qel/rules/wof/WOFCell.h"
#include "qel/rules/wof/WOFKinds.h"

class WOFCamera;
class WOFGridView;
struct WOFLayerManager;

// A phase of a touch on the map.
struct WOFTouchGridData {
  TouchEventType name;
  // Null outside the loaded cells.
  WOFGridView* gridView;
  WOFCell logic;
  // The square of the way from where it began.
  float distance;
};

// What the map and its tips ask of the screen.
struct WOFMapDelegate {
  Callback<void(const WOFTouchGridData&)> onTouchGrid;
  Callback<void(StartOffType, WOFCell)> onTouchStartOff;
  Callback<void(WOFCell)> onTouchGiveUp, onTouchCreateBuilding;
  // With the id of the task, or of the tech.
  Callback<void(std::string)> onTouchCancelGiveUp, onTouchCancelCreateBuilding, onTouchCheckTech;
  // The region on the screen needs its cells.
  Callback<void()> onApplyMapData;
};

// Through this the parts of the map find each other. The map widget owns them all.
struct WOFMapContext {
  Ref<WOFMap> model;
  WOFLayerManager* layers = nullptr;
  WOFCamera* camera = nullptr;
  WOFMapDelegate delegate;

  Vec2 getPixelByLogic(WOFCell cell) const { return model->getMapInf().toPixel(WOFToPoint(cell)); }
};
