#pragma once

#include "qel/rules/PaymentRules.h"
#include "vosk/Injectable.h"

class DevelopSystem;
class RechargeService;
struct FirstRecharge;

// The gifts for the player's first payment, and those for paying a higher sum in all. Each of the two offers has a few
// gifts, one for each day with a login from the day on which the player reached its sum. Days count from 1.
class FirstRechargeGifts : public Injectable {
 public:
  // Returns whether the player has paid enough for the offer, and whether all of its gifts were taken.
  FirstRechargeRewardState getFirstRechargeReachState(FirstRechargeCategory category) const;
  FirstRechargeRewardState getDayState(FirstRechargeCategory category, int day) const;
  // True if a gift of this offer can be taken now.
  bool hasGift(FirstRechargeCategory category) const;
  void requestGift(FirstRechargeCategory category, int day, Callback<void(const Value& rewards)> callback);

 private:
  const FirstRecharge& getRecord(FirstRechargeCategory category) const;

  Inject<DevelopSystem> _developSystem{this};
  Inject<RechargeService> _service{this};
};
