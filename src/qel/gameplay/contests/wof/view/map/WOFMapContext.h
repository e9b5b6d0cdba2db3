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

// One event of a touch on the map.
struct WOFTouchGridData {
  TouchEventType name;
  // Null outside the known cells.
  WOFGridView* gridView;
  WOFCell logic;
  // The square of the distance from where the touch began.
  float distance;
};

// What the map and its tips ask the screen to do.
struct WOFMapDelegate {
  Callback<void(const WOFTouchGridData&)> onTouchGrid;
  Callback<void(StartOffType, WOFCell)> onTouchStartOff;
  Callback<void(WOFCell)> onTouchGiveUp, onTouchCreateBuilding;
  // Called with the id of the `WOFScheduleTask` to cancel, or of the tech to open.
  Callback<void(std::string)> onTouchCancelGiveUp, onTouchCancelCreateBuilding, onTouchCheckTech;
  // Called when the cells on the screen have to be requested.
  Callback<void()> onApplyMapData;
};

// Lets the parts of the map find each other. The map widget owns the layers and the camera; the model outlives it.
struct WOFMapContext {
  Ref<WOFMap> model;
  WOFLayerManager* layers = nullptr;
  WOFCamera* camera = nullptr;
  WOFMapDelegate delegate;

  Vec2 getPixelByLogic(WOFCell cell) const { return model->getMapInf().toPixel(WOFToPoint(cell)); }
};
