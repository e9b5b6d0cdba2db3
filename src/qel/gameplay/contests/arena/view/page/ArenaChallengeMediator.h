#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class ArenaBattles;
class ArenaBubblesWidget;
class ArenaEmbattle;
class ArenaStandingWidget;
class ArenaSystem;
class BagSystem;
class LuaTableView;
class PlayerInfoSystem;
class SystemKeeper;
struct ArenaOppoRecord;

// The page of an open season: the player's standing, the rivals in a row, and what can be done with them.
class ArenaChallengeMediator : public BaseWidget {
 public:
  struct Options {
    bool showLoseTip = false;
    // Called when the page first comes in, so that the screen around it lets its own parts come in.
    Callback<void()> runAction;
  };
  ArenaChallengeMediator(Node* node, const Options& options) : BaseWidget(node), _options(options) {}

  // Shows the page, with an entrance the first time. With `keepOppoPos` the list of rivals is scrolled only if it has
  // another length than before.
  void refreshView(bool keepOppoPos);
  void showGetDiamondRewardTip();

 protected:
  void userInject() override;

 private:
  const std::vector<ArenaOppoRecord>& getRivals() const;
  int findOwnIndex() const;
  void refresh() { refreshChallengeView(true); }
  void refreshChallengeView(bool keepOppoPos);
  void updateEnemies(bool keepOppoPos);
  void enter();
  void showTimes();
  void showTimesBubble();
  void fillCell(Node* cell, int index);
  void updateBtnState(Node* buttons, const ArenaOppoRecord& rival);
  void showChampionTimes();
  void onBought();
  void onItemUsed(const Event& event);
  void onWorshipped(const Event& event);
  void onChallenged();

  void onClickChallenge(const ArenaOppoRecord& rival);
  void askChallengeMessage(const ArenaOppoRecord& tapped);
  void onClickWipe(const ArenaOppoRecord& rival);
  void onClickWorship(const ArenaOppoRecord& rival);
  void onClickRefreshPlayer();
  // Calls `goOn` at once if the player has a challenge left, otherwise after they have bought one.
  void withChallenge(bool isBattle, Callback<void()> goOn);
  void showBuyChallengeTimesDialog(bool isBattle, Callback<void()> goOn);

  Inject<ArenaBattles> _battles{this};
  Inject<ArenaEmbattle> _embattle{this};
  Inject<ArenaSystem> _arenaSystem{this};
  Inject<BagSystem> _bagSystem{this};
  Inject<PlayerInfoSystem> _playerInfoSystem{this};
  Inject<SystemKeeper> _systemKeeper{this};
  Options _options;
  ArenaStandingWidget* _standing = nullptr;
  ArenaBubblesWidget* _bubbles = nullptr;
  LuaTableView* _table = nullptr;
  bool _hasEntered = false;
};
