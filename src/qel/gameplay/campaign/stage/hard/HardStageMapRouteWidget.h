#pragma once

#include "qel/gameplay/campaign/stage/view/page/StageMapRouteWidget.h"

// The route of a hard map. Beside each point stands a chest for its two rewards; a tap on it opens the point.
class HardStageMapRouteWidget : public StageMapRouteWidget {
 public:
  using StageMapRouteWidget::StageMapRouteWidget;

  void setupView(BaseStageMap& map) override;
  void updateView() override;

 private:
  void addChest(StagePointWidget& point);

  // By point.
  std::vector<Node*> _chests;
};
