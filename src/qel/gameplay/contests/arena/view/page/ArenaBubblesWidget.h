#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class ArenaPrizes;
class ArenaSystem;
class LuaTableView;
struct ArenaOppoRecord;

// The bubbles over the rivals' heads, of which one is shown at a time. They lie in the list of rivals and scroll with
// it.
class ArenaBubblesWidget : public BaseWidget {
 public:
  struct Options {
    LuaTableView* table = nullptr;
  };
  ArenaBubblesWidget(Node* node, const Options& options) : BaseWidget(node), _table(options.table) {}

  // Begins to show the declaration of a random player in sight, and another one every six seconds.
  void readyShowDeclare();
  // Shows a tip after a lost fight, over the rival two places before the player. The declarations begin after it.
  // Players with a top rank get only the declarations.
  void showLoseTip(int ownIndex);
  // Tells newcomers for some seconds how many diamonds the rank of the first rival in sight would earn.
  void showGetDiamondRewardTip();
  void onScrolled();

 protected:
  void userInject() override;

 private:
  struct Window {
    int start, end;
  };
  const std::vector<ArenaOppoRecord>& getRivals() const;
  // Returns the indexes of the cells in sight, from the first one that is more than half visible. `end` is excluded.
  Window findWindow() const;
  // Puts the bubble to the left of the rival's head, or mirrored to the right.
  void placeBubble(Node* bubble, int index, bool isMirrored);
  void tryDeclaration();
  void stopDeclarations();
  void runDiamondTip();
  void stopDiamondTip();

  Inject<ArenaPrizes> _prizes{this};
  Inject<ArenaSystem> _arenaSystem{this};
  LuaTableView* _table;
  int64_t _lastScrollTime = 0;
  int _declareTimer = 0, _diamondTimer = 0, _diamondRuns = 0;
};
