#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

// Shows what each stage pays, and how likely good reward cards are if the run ends there.
class AutoChessRewardTipsMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
};
