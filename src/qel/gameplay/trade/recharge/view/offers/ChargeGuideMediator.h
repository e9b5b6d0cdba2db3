#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class GoalListWidget;
class RechargeOffers;

// The popup of the recharge guide. It lists the entries that the player hasn't opened yet.
class ChargeGuideMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void follow(const Value& entry);

  Inject<RechargeOffers> _offers{this};
};
