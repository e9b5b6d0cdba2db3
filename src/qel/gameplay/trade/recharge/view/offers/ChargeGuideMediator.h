#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class GoalListWidget;
class RechargeOffers;

// The entries of the recharge guide that the player hasn't followed yet.
class ChargeGuideMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void follow(const Value& entry);

  Inject<RechargeOffers> _offers{this};
};
