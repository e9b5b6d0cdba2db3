#pragma once

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/gameplay/trade/shop/model/ShopGoods.h"

class ShopSystem;

// A part of the shop screen that shows the goods of one position, and reports touches on it.
class ShopCell : public BaseWidget {
 public:
  using TouchHandler = Callback<void(ShopCell& cell, TouchEventType type)>;
  using BaseWidget::BaseWidget;

  const Ref<ShopGoods>& getGoods() const { return _goods; }
  const std::string& getPositionId() const { return _goods->getPositionId(); }

  // The touches also go to the list below, so that the player can scroll it.
  void setTouchHandler(TouchHandler handler) {
    getView()->setTouchEnabled(true);
    getView()->setSwallowTouches(false);
    getView()->addTouchEventListener(whileAlive([this, handler](Node*, TouchEventType type) { handler(*this, type); }));
  }

 protected:
  void setGoods(const Ref<ShopGoods>& goods) {
    _goods = goods;
    getView()->setName(goods->getPositionId());
  }

  Inject<ShopSystem> _shopSystem{this};
  Ref<ShopGoods> _goods;
};
