#pragma once

#include "qel/gameplay/trade/recharge/view/RechargeTab.h"

class RechargeOffers;

// The tab with a banner for each running offer. The table "RechargeOffer" says how a banner looks.
class RechargeOffersMediator : public RechargeTab {
 public:
  void refreshView() override;

 private:
  Inject<RechargeOffers> _offers{this};
};
