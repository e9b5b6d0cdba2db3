#pragma once

#include "qel/gameplay/trade/shop/mintage/MintageActivity.h"
#include "qel/gameplay/trade/shop/view/popups/BaseShopBuyMediator.h"

class ActivitySystem;

// The popup that sells goods of the random mall. Opens with {`goodsData`, `activityId`}. It stays open until the player
// can't buy any more of them.
class MintageShopBuyMediator : public BaseShopBuyMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  int64_t getMost() const override;
  void refreshView() override;
  void buy() override;
  void onActivityDone(const Event& event);
  void onShopRefresh() { startOver(); }

  Inject<ActivitySystem> _activitySystem{this};

  Ref<MintageActivity> _activity;
  Ref<MintageGoods> _goods;
};
