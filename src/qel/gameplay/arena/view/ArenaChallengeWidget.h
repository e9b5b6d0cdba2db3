#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class ArenaSystem;
class BagSystem;
class LuaTableView;
class PlayerInfoSystem;
class SystemKeeper;
struct ArenaOppoRecord;

// The page of an open season: the rivals in a row, and what can be done with them.
class ArenaChallengeWidget : public BaseWidget {
 public:
  struct Options {};
  ArenaChallengeWidget(Node* node, const Options&) : BaseWidget(node) {}

  void refreshView(bool keepOppoPos);
  // Over the rival two places before the own.
  void showLoseTip();
  // For newcomers: what the first rival in sight is worth.
  void showGetDiamondRewardTip();

 protected:
  void userInject() override;

 private:
  const std::vector<ArenaOppoRecord>& getRivals() const;
  int findOwnIndex() const;
  void refresh() { refreshView(true); }
  void showTimes();
  void fillCell(Node* cell, int index);
  void showChampionTimes();
  void showDeclaration();
  // A tap on it opens `link`, if there is one.
  void showBubble(int index, const std::string& text, float seconds, const char* link = nullptr);
  void onChallenged();

  void onClickChallenge(const ArenaOppoRecord& rival);
  void askChallengeMessage(const ArenaOppoRecord& tapped);
  void onClickWipe(const ArenaOppoRecord& rival);
  void onClickRefreshPlayer();
  // At once while he has a challenge; else after he has bought one.
  void withChallenge(bool isBattle, Callback<void()> goOn);
  void showBuyChallengeTimesDialog(bool isBattle, Callback<void()> goOn);

  Inject<ArenaSystem> _arenaSystem{this};
  Inject<BagSystem> _bagSystem{this};
  Inject<PlayerInfoSystem> _playerInfoSystem{this};
  Inject<SystemKeeper> _systemKeeper{this};
  LuaTableView* _table = nullptr;
};
