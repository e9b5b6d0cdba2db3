#pragma once

#include "qel/battle/view/hud/TeamInfoWidget.h"

// In the tournament a side fights with one hero or with three, one after the other: their heads, and who has
// fallen.
class ZYVTeamInfoWidget : public TeamInfoWidget {
 public:
  using TeamInfoWidget::TeamInfoWidget;

  void setViewContext(BattleViewContext* context) override;
  void setupPlayerInfo(const PlayerInfo& info) override;
  // Each new wave is the side's next hero.
  void onWaveComing() override;

 protected:
  void onDispose() override;

 private:
  void onUnitDeadly(const Event& event);
  void markFallen(size_t hero);

  std::vector<Ref<Node>> _heads;
  size_t _wave = 0;
};
