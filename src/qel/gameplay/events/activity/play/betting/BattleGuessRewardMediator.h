#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

// The popup that shows what right and lost bets bring. Takes {`activity`}.
class BattleGuessRewardMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void fillCell(Node* cell, int index);
  void onClickClose() { close(); }

  Value _rows;
};
