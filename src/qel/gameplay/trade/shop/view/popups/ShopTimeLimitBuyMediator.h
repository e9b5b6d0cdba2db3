#pragma once

#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/trade/shop/model/ShopGoods.h"

class DevelopSystem;
class ShopSystem;

// Buys one time-limited pack, for money or not; its data is the `ShopGoods`. It closes when the pack has gone.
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
