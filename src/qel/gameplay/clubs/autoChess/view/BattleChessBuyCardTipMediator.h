#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class AutoChessSystem;
class DevelopSystem;

// Asks the player before a reward card is turned over for diamonds. Opens with {`costNum`, `posIndex`}.
class BattleChessBuyCardTipMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void onClickBack();
  void onClickConfirm();

  Inject<AutoChessSystem> _autoChessSystem{this};
  Inject<DevelopSystem> _developSystem{this};
  int64_t _costNum = 0;
  int _posIndex = 0;
};
