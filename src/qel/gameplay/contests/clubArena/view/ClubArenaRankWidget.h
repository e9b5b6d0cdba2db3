#pragma once

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/gameplay/contests/clubArena/model/ClubArenaTheme.h"

class ClubArenaSystem;
class ClubSystem;
class LuaTableView;

// The ranks of a theme, with another page each time that the player pulls the list, and the player's own row below.
class ClubArenaRankWidget : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;

  // Shows the theme's ranks from the top.
  void refreshRankTableView(const Ref<ClubArenaThemeEntry>& theme);
  void showOwnRow();
  void runRowsIn(float distance = 200, float seconds = 0.3f, Callback<void()> onEnd = {});

 protected:
  void userInject() override;

 private:
  size_t countRows() const;
  void refreshCell(Node* cell, int index);
  void refreshRankCell(Node* row, const ClubArenaChallengePlayer& record, int64_t position);
  void showHead(Node* place, const ClubArenaChallengePlayer& record);
  void touchForTableview();
  void doRequestNextRank();

  Inject<ClubArenaSystem> _system{this};
  Inject<ClubSystem> _clubSystem{this};
  Ref<ClubArenaThemeEntry> _theme;
  LuaTableView* _table = nullptr;
  // Each pull requests only one page.
  bool _isPulled = false, _isRequesting = false;
};
