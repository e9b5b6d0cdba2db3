#pragma once

#include "qel/gameplay/campaign/stage/view/page/StageMapRouteWidget.h"

// The route of a hard map. Beside each point stands a chest for its two rewards; a tap on it opens the point's popup.
class HardStageMapRouteWidget : public StageMapRouteWidget {
 public:
  using StageMapRouteWidget::StageMapRouteWidget;

  void setupView(BaseStageMap& map) override;
  void updateView() override;

 private:
  void addChest(StagePointWidget& point);

  // The chests, in the order of `_points`.
  std::vector<Node*> _chests;
};
