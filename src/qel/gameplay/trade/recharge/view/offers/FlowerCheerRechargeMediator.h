#pragma once

#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/trade/recharge/offers/GiftShop.h"

class ActivitySystem;
class BagSystem;

// Sells the gifts of the running gift shop whose `UI` is "GIFTSHOP_FS".
class FlowerCheerRechargeMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
  void onTouchMaskLayer() override {}

 private:
  Ref<GiftShop> findShop() const;
  void drawGifts();
  Ref<Node> makeCard(const Ref<GiftShopItem>& gift);
  void buy(const GiftShopItem& gift);
  void leave() { close(); }

  Inject<ActivitySystem> _activitySystem{this};
  Inject<BagSystem> _bagSystem{this};
  Ref<GiftShop> _shop;
  // As they lay when it opened: nothing comes under the pointer in place of what was bought.
  std::vector<Ref<GiftShopItem>> _gifts;
};
