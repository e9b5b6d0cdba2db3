#pragma once

#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/trade/shop/model/ShopGoods.h"

class DevelopSystem;
class ShopSystem;

// The popup that sells a pack of the time-limited shop, for money or an item. Opens with the `ShopGoods`. It closes
// when the pack's time is over or the position gets another pack.
class ShopTimeLimitBuyMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void onClickBuy();
  void closeIfChanged();

  Inject<DevelopSystem> _developSystem{this};
  Inject<ShopSystem> _shopSystem{this};

  Ref<ShopGoods> _goods;
  int _edition = 0;
};
