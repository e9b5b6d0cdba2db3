#pragma once

#include "qel/gameplay/trade/recharge/view/RechargeTab.h"

// A banner for each running offer, as the table "RechargeOffer" draws it.
class RechargeOffersMediator : public RechargeTab {
 public:
  void refreshView() override;
};
