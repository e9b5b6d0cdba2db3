#pragma once

#include "qel/gameplay/campaign/stage/adventure/popups/AdventurePurchaseMediator.h"

// The popup that sells some hours of the adventure's output at once.
class AdventureFastRewardPopupMediator : public AdventurePurchaseMediator {
 public:
  void enterWithData(const Value& data) override;

 protected:
  Offer getOffer() const override;
  void updateBuyTimes() override;

 private:
  void showGoods();
  void onClickBuy();
  void onBought() { close(); }
};
