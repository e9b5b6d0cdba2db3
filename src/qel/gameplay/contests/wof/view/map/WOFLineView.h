#pragma once

#include <string>

#include "engine/Geometry.h"
#include "engine/nodes/Node.h"
#include "qel/gameplay/contests/wof/view/map/WOFLayerBase.h"
#include "qel/gameplay/contests/wof/view/map/WOFMapContext.h"
#include "qel/rules/wof/WOFCell.h"

// The way of a march: arrows, and a flag on the target.
class WOFLineView : public Node {
 public:
  WOFLineView(WOFCell source, WOFCell target, const WOFMapContext& context, bool showsTarget);
  void runBlinkEffect();

 private:
  void addArrows(Vec2 from, Vec2 to);
};

// The lines by task id. The march that is being prepared has the key `kPreStartOff`.
class WOFLineLayer : public WOFLayerBase<std::string, WOFLineView> {
 public:
  static constexpr const char* kPreStartOff = "PreStartOff";
  using WOFLayerBase::WOFLayerBase;

  WOFLineView* createLineView(const std::string& key, WOFCell source, WOFCell target, bool showsTarget) {
    return addView(key, make<WOFLineView>(source, target, _context, showsTarget));
  }
};
