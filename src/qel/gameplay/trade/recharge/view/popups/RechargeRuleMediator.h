#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

// The popup with a table of what each VIP level allows.
class RechargeRuleMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
};
