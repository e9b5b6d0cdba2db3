#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class AutoChessSystem;
class ChessShopButtonsWidget;

// The shop of a run: the cards on offer, the buy panel of the selected one, and the shop's buttons.
class ChessShopWidget : public BaseWidget {
 public:
  struct Options {
    Callback<void()> onSelect;
  };

  ChessShopWidget(Node* node, Options options) : BaseWidget(node), _options(std::move(options)) {}
  void refreshView() override;
  void clearSelection();
  // Shows chains over the cards while the shop is locked.
  void showLocks();

 protected:
  void userInject() override;

 private:
  void addLock(Node* position);
  void showCards();
  void select(Node* position, size_t shopIndex);
  void onClickBuy(size_t shopIndex);
  void onLockChanged(const Event& event);

  Inject<AutoChessSystem> _autoChessSystem{this};
  Options _options;
  ChessShopButtonsWidget* _buttons = nullptr;
  // The positions for cards: first those for an odd number of cards, then those for an even number.
  std::vector<Node*> _positions;
};
