#pragma once

#include <vector>

#include "engine/nodes/Node.h"
#include "qel/gameplay/contests/wof/view/component/WOFWidget.h"
#include "qel/gameplay/contests/wof/view/component/army/WOFArmyInfoItemWidget.h"
#include "qel/rules/wof/WOFCell.h"

// The army panel: one team, or those of a building.
class WOFArmyInfoWidget : public WOFWidget {
 public:
  using Options = WOFArmyHandlers;
  WOFArmyInfoWidget(Node* node, Options handlers) : WOFWidget(node), _handlers(std::move(handlers)) {}

  void refreshArmyByTeamIndex(int teamIndex) { show({teamIndex}); }
  void refreshByLocation(WOFCell cell);

 private:
  void show(const std::vector<int>& teamIndexes);

  WOFArmyHandlers _handlers;
  std::vector<int> _shown;
  std::vector<WOFArmyInfoItemWidget*> _rows;
};
