#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

// What right and lost bets bring. {`activity`}
class BattleGuessRewardMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void fillCell(Node* cell, int index);
  void onClickClose() { close(); }

  Value _rows;
};
