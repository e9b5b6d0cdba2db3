#pragma once

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/rules/autoChess/ChessSeat.h"

// A shop's stars, and its buttons with their prices: "stars", "btn_levelup", "btn_refresh", "btn_lock". What the seat
// doesn't allow is told to the player and goes no further.
class ChessShopButtonsWidget : public BaseWidget {
 public:
  struct Options {
    // Lives longer than the widget.
    const ChessSeat* seat = nullptr;
    Callback<void()> onLevelUp, onRefresh, onLock;
  };

  ChessShopButtonsWidget(Node* node, Options options);
  void refreshView() override;

 private:
  void onClickLevelUp();
  void onClickRefresh();
  void showStars();

  Options _options;
};
