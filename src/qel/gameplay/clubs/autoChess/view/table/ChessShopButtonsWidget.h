#pragma once

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/rules/autoChess/ChessSeat.h"

// Shows the level of a shop as stars, and its buttons with their prices: "btn_levelup", "btn_refresh" and "btn_lock".
// `onLevelUp` and `onRefresh` are called only if the shop can be levelled up or refreshed.
class ChessShopButtonsWidget : public BaseWidget {
 public:
  struct Options {
    // The player's coins, shop and cards. It must live longer than the widget.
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
