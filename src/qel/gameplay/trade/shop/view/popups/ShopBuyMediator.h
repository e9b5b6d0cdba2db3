#pragma once

#include "qel/gameplay/trade/shop/model/ShopGoods.h"
#include "qel/gameplay/trade/shop/view/popups/BaseShopBuyMediator.h"

class ShopSystem;

// The popup that sells goods of a shop. Opens with the `ShopGoods`. It closes when the position gets other goods, so
// that nobody buys what they haven't seen.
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
