#pragma once

#include "qel/rules/PaymentRules.h"
#include "vosk/Injectable.h"

class DevelopSystem;
class RechargeService;
struct FirstRecharge;

// The gifts for the player's first purchases: one for each login day, from 1.
class FirstRechargeGifts : public Injectable {
 public:
  // Of the purchase itself.
  FirstRechargeRewardState getFirstRechargeReachState(FirstRechargeCategory category) const;
  FirstRechargeRewardState getDayState(FirstRechargeCategory category, int day) const;
  bool hasGift(FirstRechargeCategory category) const;
  void requestGift(FirstRechargeCategory category, int day, Callback<void(const Value& rewards)> callback);

 private:
  const FirstRecharge& getRecord(FirstRechargeCategory category) const;

  Inject<DevelopSystem> _developSystem{this};
  Inject<RechargeService> _service{this};
};
