#pragma once

#include "qel/battle/view/hud/TeamInfoWidget.h"

// The panel of a side in the tournament, where a side fights with one hero, or with three one after the other. It also
// shows the heroes' heads and who has fallen.
class ZYVTeamInfoWidget : public TeamInfoWidget {
 public:
  using TeamInfoWidget::TeamInfoWidget;

  void setViewContext(BattleViewContext* context) override;
  void setupPlayerInfo(const PlayerInfo& info) override;
  // Each new wave is the next hero of the side.
  void onWaveComing() override;

 protected:
  void onDispose() override;

 private:
  void onUnitDeadly(const Event& event);
  void markFallen(size_t hero);

  std::vector<Ref<Node>> _heads;
  size_t _wave = 0;
};
