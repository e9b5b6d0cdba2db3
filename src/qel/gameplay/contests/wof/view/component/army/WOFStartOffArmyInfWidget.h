#pragma once

#include <vector>

#include "engine/nodes/Node.h"
#include "foundation/Callback.h"
#include "qel/gameplay/contests/wof/model/WOFTeam.h"
#include "qel/gameplay/contests/wof/view/component/WOFWidget.h"

// The teams that are under way, at a fort or injured. A tap on a team shows it on the map.
class WOFStartOffArmyInfWidget : public WOFWidget {
 public:
  struct Options {
    Callback<void(int teamIndex)> handler;
  };
  WOFStartOffArmyInfWidget(Node* node, Options options) : WOFWidget(node), _options(std::move(options)) {}
  void refresh();

 private:
  std::vector<int> listTeams() const;
  Ref<Node> makeRow(const WOFTeam& team) const;

  Options _options;
};
