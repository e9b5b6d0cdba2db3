#pragma once

#include "qel/gameplay/trade/shop/model/ShopGoods.h"
#include "qel/gameplay/trade/shop/view/popups/BaseShopBuyMediator.h"

class ShopSystem;

// Buys a goods of a shop; its data is the `ShopGoods`. It closes when something else comes to lie on that position.
class ShopBuyMediator : public BaseShopBuyMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  int64_t getMost() const override;
  void refreshView() override;
  void buy() override;

  Inject<ShopSystem> _shopSystem{this};

  Ref<ShopGoods> _goods;
  int _edition = 0;
};
