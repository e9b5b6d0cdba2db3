#pragma once

#include <string>

#include "engine/nodes/Image.h"
#include "engine/nodes/Node.h"
#include "qel/gameplay/contests/wof/model/map/WOFMapThings.h"
#include "qel/gameplay/contests/wof/view/map/WOFLayerBase.h"
#include "qel/rules/wof/WOFCell.h"

// A building with its name.
class WOFBuildingView : public Node {
 public:
  WOFBuildingView(const WOFBuilding& building, bool isOwn);
  bool shows(const WOFBuilding& building) const { return building.getOwner() == _owner; }

 private:
  std::string _owner;
};

// The buildings on the map. A building has a view while all its cells have one.
class WOFBuildingLayer : public WOFLayerBase<WOFCell, WOFBuildingView> {
 public:
  using WOFLayerBase::WOFLayerBase;
  void refreshBuildingViews();

 private:
  bool hasGround(const WOFBuilding& building) const;
};

// The items that lie on cells with a view.
class WOFItemLayer : public WOFLayerBase<WOFCell, Image> {
 public:
  using WOFLayerBase::WOFLayerBase;
  void refreshItems();
};
