#pragma once

#include "qel/gameplay/campaign/stage/view/page/StageMapRouteWidget.h"

// The route of an elite map. After the first win of a point, each run box that can be caught speaks up, once on each
// device.
class EliteStageMapRouteWidget : public StageMapRouteWidget {
 public:
  struct Options {
    bool showsRunBoxBubbles = false;
  };
  EliteStageMapRouteWidget(Node* node, const Options& options) : StageMapRouteWidget(node), _options(options) {}

  void setupView(BaseStageMap& map) override;

 private:
  Options _options;
};
