#pragma once

#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/trade/shop/model/ShopGroup.h"

class BagSystem;
class ShopSystem;

// The popup that asks whether to refresh a shop for diamonds. Opens with the `ShopGroup`. It also closes when new goods
// come by themselves.
class ShopRefreshMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void onClickOk();
  void leave() { close(); }

  Inject<BagSystem> _bagSystem{this};
  Inject<ShopSystem> _shopSystem{this};

  Ref<ShopGroup> _group;
};
