#pragma once

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/rules/autoChess/ChessCard.h"

class BattleChessRTPVPController;
class ChessShopButtonsWidget;

// The shop of a match: a sheet with a buy button under each card.
class MatchShopWidget : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;
  void refreshView() override;

 protected:
  void userInject() override;

 private:
  Node* getOffer(size_t index);
  void onClickBuy(size_t index);

  Inject<BattleChessRTPVPController> _controller{this};
  ChessShopButtonsWidget* _buttons = nullptr;
  ChessCards _shown;
};
