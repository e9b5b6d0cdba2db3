#pragma once

#include "qel/assets/widgets/BaseWidget.h"

// Shows the player's VIP level, and how much is missing for the next one. The node is a copy of
// "asset/ui/recharge/vip_bar".
class RechargeVipExpBar : public BaseWidget {
 public:
  struct Options {};
  RechargeVipExpBar(Node* node, const Options&);
  void update(int level, int64_t rechargedDiamonds);
};
