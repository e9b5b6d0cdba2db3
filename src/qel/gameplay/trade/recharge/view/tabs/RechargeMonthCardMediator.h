#pragma once

#include "qel/gameplay/trade/recharge/view/RechargeTab.h"

class Membership;
class MonthCards;

// The tab that sells the month cards and the subscription.
class RechargeMonthCardMediator : public RechargeTab {
 public:
  void refreshView() override;

 private:
  Node* addCard(const Value& row, int64_t msLeft);
  void addMonthCard(const Value& row);
  void addSubscription();

  Inject<Membership> _membership{this};
  Inject<MonthCards> _monthCards{this};
};
