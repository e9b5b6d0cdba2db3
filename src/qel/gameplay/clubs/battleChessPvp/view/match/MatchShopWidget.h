#pragma once

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/rules/autoChess/ChessRow.h"

class BattleChessRTPVPController;
class ChessShopButtonsWidget;

// The shop of a match, with a buy button under each card.
class MatchShopWidget : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;
  void refreshView() override;

 protected:
  void userInject() override;

 private:
  Node* getOffer(size_t place);
  void onClickBuy(size_t place);

  Inject<BattleChessRTPVPController> _controller{this};
  ChessShopButtonsWidget* _buttons = nullptr;
  ChessRow _shown;
};
