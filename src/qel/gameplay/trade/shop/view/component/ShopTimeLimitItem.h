#pragma once

#include "qel/gameplay/trade/shop/view/component/ShopCell.h"

inline constexpr Size SHOP_TIMELIMIT_ITEM_SIZE{375, 540};

// The tall card of a pack in the time-limited shop.
class ShopTimeLimitItem : public ShopCell {
 public:
  using ShopCell::ShopCell;
  static Ref<Node> createWidgetNode();

  void setInfo(const Ref<ShopGoods>& goods);
  // Updates how often the player has bought the pack, and the stamp of packs that are bought out or over.
  void refreshLimit();
  void refreshTimePanel();

 private:
  void showContents();
};
