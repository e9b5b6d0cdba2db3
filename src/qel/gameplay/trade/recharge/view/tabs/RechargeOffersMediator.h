#pragma once

#include "qel/gameplay/trade/recharge/view/RechargeTab.h"

class RechargeOffers;

// A banner for each running offer, as the table "RechargeOffer" draws it.
class RechargeOffersMediator : public RechargeTab {
 public:
  void refreshView() override;

 private:
  Inject<RechargeOffers> _offers{this};
};
