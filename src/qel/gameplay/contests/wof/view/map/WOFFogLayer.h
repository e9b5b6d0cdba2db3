#pragma once

#include <string>

#include "engine/nodes/Image.h"
#include "qel/gameplay/contests/wof/view/map/WOFLayerBase.h"
#include "qel/rules/wof/WOFCell.h"

// The cloud of one cell: dense over a locked area, thin and with a padlock over a locked range.
class WOFFogView : public Image {
 public:
  WOFFogView(bool isDense, const std::string& cloud) : Image(isDense ? cloud : "wof_fog_thin.png"), _isDense(isDense) {}
  bool isDense() const { return _isDense; }

 private:
  bool _isDense;
};

class WOFFogLayer : public WOFLayerBase<WOFCell, WOFFogView> {
 public:
  using WOFLayerBase::WOFLayerBase;
  // Updates the fog over what the camera sees.
  void refresh();

 private:
  const std::string& getAreaFogOption(WOFCell cell);

  // The picture of each cell's cloud, which stays the same.
  WOFVec2<std::string> _clouds;
};
