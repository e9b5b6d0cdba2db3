#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class AdventureSystem;
class BagSystem;
class SystemKeeper;

// Base of the popups that sell something in the adventure for diamonds: a limited number a day, at rising prices.
// Players who lack diamonds, or who could buy more today at a higher VIP level, are offered the way to the recharge
// screen.
class AdventurePurchaseMediator : public QelPopupViewMediator {
 public:
  void onRegister() override;
  void onTouchMaskLayer() override {}

 protected:
  struct Offer {
    int64_t usedTimes = 0, totalTimes = 0, topTimes = 0, cost = 0;

    bool isUsedUp() const { return usedTimes >= totalTimes; }
    // True if no VIP level allows more purchases today.
    bool isAtCeiling() const { return isUsedUp() && totalTimes == topTimes; }
  };
  Offer makeOffer(std::string_view recordId, std::string_view priceList, int64_t totalTimes, int64_t topTimes) const;
  virtual Offer getOffer() const = 0;

  virtual void updateBuyTimes() = 0;
  // Shows the price in "main.Panel_cost", and how many purchases are used in the label at `timesPath`.
  void showOffer(std::string_view timesPath);
  // Returns true if the player can buy. If not, asks them whether they want to recharge.
  bool canBuy();
  void onClickClose();

  Inject<AdventureSystem> _adventureSystem{this};
  Inject<BagSystem> _bagSystem{this};

 private:
  Inject<SystemKeeper> _systemKeeper{this};
};
