#pragma once

#include "engine/nodes/Node.h"
#include "foundation/Callback.h"
#include "qel/gameplay/contests/wof/model/WOFTeam.h"
#include "qel/gameplay/contests/wof/view/component/WOFWidget.h"

// A row for each team slot. One of the teams is the current one.
class WOFTeamListWidget : public WOFWidget {
 public:
  struct Options {
    // Called when the player taps another team. The list switches to it only if the screen calls `done`.
    Callback<void(int teamIndex, Callback<void()> done)> onClickSwitchTeam;
  };
  WOFTeamListWidget(Node* node, Options options) : WOFWidget(node), _options(std::move(options)) {}

  int getCurTeamIndex() const { return _curTeamIndex; }
  void setViewMode(bool isInEmBattle);
  void refreshView() override;

 protected:
  void userInject() override;

 private:
  void decorate(Node* row, const WOFTeam& team) const;
  void onTouchRow(int teamIndex);

  Options _options;
  int _curTeamIndex = 1;
  bool _isInEmBattle = false;
};
