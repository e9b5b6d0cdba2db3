#pragma once

#include "qel/gameplay/trade/shop/view/component/ShopCell.h"

inline constexpr Size SHOP_TIMELIMIT_ITEM_SIZE{375, 540};

// The tall card of a time-limited pack.
class ShopTimeLimitItem : public ShopCell {
 public:
  using ShopCell::ShopCell;
  static Ref<Node> createWidgetNode();

  void setInfo(const Ref<ShopGoods>& goods);
  // How often he has bought it, and the stamp of one that is bought out or over.
  void refreshLimit();
  void refreshTimePanel();

 private:
  void showContents();
};
