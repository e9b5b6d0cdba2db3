#pragma once

#include <string>

#include "engine/Geometry.h"
#include "engine/nodes/Image.h"
#include "engine/nodes/Node.h"
#include "qel/gameplay/contests/wof/model/map/WOFMap.h"
#include "qel/gameplay/contests/wof/model/map/WOFMapInf.h"
#include "qel/gameplay/contests/wof/model/map/WOFMapThings.h"
#include "qel/gameplay/contests/wof/view/map/WOFLayerBase.h"
#include "qel/rules/wof/WOFCell.h"

// A cell: its terrain, its level, and a rim in its owner's colour.
class WOFGridView : public Node {
 public:
  explicit WOFGridView(const WOFGrid& grid);
  WOFCell getLogicPos() const { return _logicPos; }
  void refresh(const WOFMap& map);

 private:
  WOFCell _logicPos;
  std::string _owner;
  Ref<Image> _rim;
};

// The known cells near the screen, and all cells of the player.
class WOFGridLayer : public WOFLayerBase<WOFCell, WOFGridView> {
 public:
  using WOFLayerBase::WOFLayerBase;

  WOFGridView* getGridView(WOFCell cell) const { return getView(cell); }
  WOFCell getLogicByPixel(Vec2 worldPoint) const {
    return WOFToCell(_context.model->getMapInf().toLogic(convertToNodeSpace(worldPoint)));
  }
  Vec2 getWorldPixelByLogic(WOFCell cell) const { return convertToWorldSpace(_context.getPixelByLogic(cell)); }
  void refreshGridViews();
};
