#pragma once

#include "qel/gameplay/trade/shop/view/component/ShopCell.h"

class BagSystem;
class ShopMainMediator;

inline constexpr Size SHOP_ITEM_SIZE{195, 230};

// A goods on its shelf, with the price tag below it.
class ShopItem : public ShopCell {
 public:
  using ShopCell::ShopCell;
  static Ref<Node> createWidgetNode();

  // After a purchase the coins fly to the tag first; then the stock falls.
  void refreshInfo(const Ref<ShopGoods>& goods, bool isBought = false);
  // Its marks: the green point and the lock.
  void refreshIcon();
  void refreshSaleStatus(bool isBought = false);
  // Redraws its own countdown and gives the seconds left; -1 without a time of its own.
  int64_t refreshTimePanel();

  // It turns edge-on, and stays so until `turnBack`.
  void runRefreshAnim(Callback<void()> onEnd);
  void turnBack();

  Node* getPriceIcon() { return child("face.price.icon"); }

 protected:
  void userInject() override;

 private:
  ShopMainMediator* getScreen() const;
  void refreshPrice();

  Inject<BagSystem> _bagSystem{this};

  // Of the goods when it was drawn.
  int _edition = 0;
};
