#pragma once

#include "qel/gameplay/trade/shop/view/component/ShopCell.h"

class BagSystem;
class ShopMainMediator;

inline constexpr Size SHOP_ITEM_SIZE{195, 230};

// A cell of the grid: goods on a shelf, with a price tag below them.
class ShopItem : public ShopCell {
 public:
  using ShopCell::ShopCell;
  static Ref<Node> createWidgetNode();

  // Shows the goods. After a purchase (`isBought`), coins fly to the price tag before the stock changes.
  void refreshInfo(const Ref<ShopGoods>& goods, bool isBought = false);
  // Updates the lock, the green point and the line with the stock or the countdown.
  void refreshIcon();
  // Updates the number in stock and the stamp of sold-out goods.
  void refreshSaleStatus(bool isBought = false);
  // Updates the countdown of goods that restock by themselves. Returns the seconds left, or -1 for other goods.
  int64_t refreshTimePanel();

  // Turns the cell until only its edge can be seen, and calls back. `turnBack` turns it to the front again.
  void runRefreshAnim(Callback<void()> onEnd);
  void turnBack();

  Node* getPriceIcon() { return child("face.price.icon"); }

 protected:
  void userInject() override;

 private:
  ShopMainMediator* getScreen() const;
  void refreshPrice();

  Inject<BagSystem> _bagSystem{this};

  // The edition of the goods that the cell shows.
  int _edition = 0;
};
