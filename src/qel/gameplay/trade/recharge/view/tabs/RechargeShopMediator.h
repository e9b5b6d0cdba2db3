#pragma once

#include "qel/gameplay/trade/recharge/view/RechargeTab.h"

class RechargeVipExpBar;

// The tab that sells packs of diamonds.
class RechargeShopMediator : public RechargeTab {
 public:
  void setupView(RechargeMainMediator* host, const Value& data) override;
  void refreshView() override;

 private:
  RechargeVipExpBar* _vipBar = nullptr;
};
