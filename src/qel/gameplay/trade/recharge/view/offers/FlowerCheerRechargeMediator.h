#pragma once

#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/trade/recharge/offers/GiftShop.h"

class ActivitySystem;
class BagSystem;

// The popup of the gift shop. It sells the gifts of the running event "GIFTSHOP" whose `UI` is "GIFTSHOP_FS".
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
  // The gifts in the order that they had when the popup opened. It stays, so that no other gift comes under the pointer
  // after a purchase.
  std::vector<Ref<GiftShopItem>> _gifts;
};
