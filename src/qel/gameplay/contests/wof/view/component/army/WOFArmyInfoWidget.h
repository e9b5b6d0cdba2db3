#pragma once

#include <optional>
#include <vector>

#include "engine/nodes/Node.h"
#include "qel/gameplay/contests/wof/view/component/WOFWidget.h"
#include "qel/gameplay/contests/wof/view/component/army/WOFArmyInfoItemWidget.h"
#include "qel/rules/wof/WOFCell.h"

// The army panel, which slides in: it shows one team, or the teams of a building.
class WOFArmyInfoWidget : public WOFWidget {
 public:
  struct Options {
    Callback<void(WOFCell)> goToLogic;
    Callback<void()> onHidden;
  };
  WOFArmyInfoWidget(Node* node, Options options) : WOFWidget(node), _options(std::move(options)) {}

  void refreshArmyByTeamIndex(int teamIndex);
  void refreshByLocation(WOFCell cell);
  void hide();
  // Shows the changes. Hides the panel if the player has chosen a team, and that team has come home.
  void refreshView() override;

 private:
  void show(const std::vector<int>& teamIndexes);
  void slide(bool isShown);
  void retreat(std::string taskId, int teamIndex, bool retreatEnabled);
  void finishAtOnce(std::string taskId);

  Options _options;
  // What the player has chosen: a team, or a building's cell.
  int _teamIndex = 0;
  std::optional<WOFCell> _cell;
  // The indexes of the teams on show, and their rows.
  std::vector<int> _shown;
  std::vector<WOFArmyInfoItemWidget*> _rows;
};
