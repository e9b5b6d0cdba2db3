#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class ArenaPrizes;
class ArenaSystem;
class LuaTableView;
struct ArenaOppoRecord;

// What is said over the rivals' heads, one thing at a time. It lies in their list and scrolls with it.
class ArenaBubblesWidget : public BaseWidget {
 public:
  struct Options {
    LuaTableView* table = nullptr;
  };
  ArenaBubblesWidget(Node* node, const Options& options) : BaseWidget(node), _table(options.table) {}

  // From now on one of those in sight says his declaration, every six seconds.
  void readyShowDeclare();
  // Over the rival two places before the own; then the declarations.
  void showLoseTip(int ownIndex);
  // For newcomers, for eight seconds: what the first rival in sight is worth.
  void showGetDiamondRewardTip();
  void onScrolled();

 protected:
  void userInject() override;

 private:
  struct Window {
    int start, end;
  };
  const std::vector<ArenaOppoRecord>& getRivals() const;
  // From the first cell that is more than half in sight.
  Window findWindow() const;
  // To the left of his head, or mirrored to the right.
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
