#pragma once

#include "engine/Geometry.h"
#include "engine/nodes/TouchLayer.h"
#include "engine/stage/Stage.h"
#include "qel/gameplay/contests/wof/view/map/WOFLayerManager.h"
#include "qel/gameplay/contests/wof/view/map/WOFMapContext.h"
#include "qel/rules/wof/WOFCell.h"

// Tells the screen of every touch on the map, also of those that drag it.
class WOFClickLayer : public TouchLayer {
 public:
  explicit WOFClickLayer(const WOFMapContext& context) : _context(context) {
    began = [this](Vec2 point) {
      // Buttons let their touches through, but these aren't meant for the map.
      const Node* target = Stage::findTouchTarget(point);
      if (target && target->getParent() != getParent()) return false;
      _touchStartPoiont = point;
      tell(TouchEventType::kBegan, point);
      return true;
    };
    moved = [this](Vec2 point) { tell(TouchEventType::kMoved, point); };
    ended = [this](Vec2 point) { tell(TouchEventType::kEnded, point); };
  }

 private:
  void tell(TouchEventType phase, Vec2 point) const {
    const WOFLayerManager& layers = *_context.layers;
    const WOFCell cell = layers.grids->getLogicByPixel(point);
    const Vec2 way = point - _touchStartPoiont;
    _context.delegate.onTouchGrid({phase, layers.grids->getGridView(cell), cell, way.x * way.x + way.y * way.y});
  }

  const WOFMapContext& _context;
  Vec2 _touchStartPoiont{-65535, -65535};
};
