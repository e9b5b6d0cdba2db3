#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

// What each VIP level allows.
class RechargeRuleMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
};
