#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

// Shows what each stage pays, and how likely good reward cards are if it is the last stage that the player wins.
class AutoChessRewardTipsMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
};
