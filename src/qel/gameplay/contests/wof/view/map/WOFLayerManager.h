#pragma once

#include "engine/nodes/Node.h"
#include "qel/gameplay/contests/wof/view/map/WOFBuildingLayer.h"
#include "qel/gameplay/contests/wof/view/map/WOFFogLayer.h"
#include "qel/gameplay/contests/wof/view/map/WOFGridLayer.h"
#include "qel/gameplay/contests/wof/view/map/WOFLineView.h"
#include "qel/gameplay/contests/wof/view/map/WOFTaskViews.h"

// The map's layers, the lowest first.
struct WOFLayerManager {
  Ref<WOFGridLayer> grids;
  // Holds the mark of the selected cell.
  Ref<Node> gridEffects;
  Ref<WOFItemLayer> items;
  Ref<WOFBuildingLayer> buildings;
  Ref<WOFFogLayer> fog;
  Ref<WOFSliderLayer> sliders;
  Ref<WOFLineLayer> lines;
  Ref<WOFArmyLayer> armies;
  Ref<Node> tips;
};
