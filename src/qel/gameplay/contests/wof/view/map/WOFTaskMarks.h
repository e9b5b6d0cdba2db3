#pragma once

#include "foundation/Callback.h"
#include "qel/gameplay/contests/wof/view/component/WOFWidget.h"
#include "qel/gameplay/contests/wof/view/map/WOFMapWidget.h"

// The player's running tasks on the map: armies on their ways, and cells that are being given up or built on.
class WOFTaskMarks : public WOFWidget {
 public:
  struct Options {
    Ref<WOFMapWidget> map;
    Callback<void(int teamIndex)> onTouchArmy;
  };
  WOFTaskMarks(Node* node, Options options) : WOFWidget(node), _options(std::move(options)) {}

  void refreshArmies();
  void refreshSliders();
  // Rings the army of that team, or none if `teamIndex` is 0.
  void ringArmy(int teamIndex);

 private:
  Options _options;
};
