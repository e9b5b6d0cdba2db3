#pragma once

#include "qel/assets/widgets/BaseWidget.h"

// The player's VIP level, and how far the next one is: "asset/ui/recharge/vip_bar".
class RechargeVipExpBar : public BaseWidget {
 public:
  struct Options {};
  RechargeVipExpBar(Node* node, const Options&);
  void update(int level, int64_t rechargedDiamonds);
};
