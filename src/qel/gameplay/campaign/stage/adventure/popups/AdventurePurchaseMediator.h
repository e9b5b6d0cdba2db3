#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class AdventureSystem;
class BagSystem;
class SystemKeeper;

// What the adventure sells for diamonds so many times a day, at rising prices: the count, the price, and the way to
// the recharge screen for whoever has run out of either.
class AdventurePurchaseMediator : public QelPopupViewMediator {
 public:
  void onRegister() override;
  void onTouchMaskLayer() override {}

 protected:
  struct Offer {
    int64_t usedTimes = 0, totalTimes = 0, topTimes = 0, cost = 0;

    bool isUsedUp() const { return usedTimes >= totalTimes; }
    // No VIP level allows more.
    bool isAtCeiling() const { return isUsedUp() && totalTimes == topTimes; }
  };
  Offer makeOffer(std::string_view recordId, std::string_view priceList, int64_t totalTimes, int64_t topTimes) const;
  virtual Offer getOffer() const = 0;

  virtual void updateBuyTimes() = 0;
  // Into "main.Panel_cost", and the label of the count.
  void showOffer(std::string_view timesPath);
  // If he can't buy, it asks him whether he wants to recharge.
  bool canBuy();
  void onClickClose();

  Inject<AdventureSystem> _adventureSystem{this};
  Inject<BagSystem> _bagSystem{this};

 private:
  Inject<SystemKeeper> _systemKeeper{this};
};
