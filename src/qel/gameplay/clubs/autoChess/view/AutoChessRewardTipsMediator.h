#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

// What each stage pays, and which cards come after a run that ends there.
class AutoChessRewardTipsMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
};
