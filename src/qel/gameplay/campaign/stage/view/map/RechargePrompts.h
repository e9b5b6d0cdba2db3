#pragma once

#include "qel/gameplay/campaign/stage/view/map/StageScreenPart.h"

class ActivitySystem;
class CustomDataSystem;
class FirstRechargeGifts;
class Membership;
class MonthCards;

// Offers that the map makes once, after the points of "StagePunchFace". One that doesn't suit the player counts as
// made.
class RechargePrompts : public StageScreenPart {
 public:
  using StageScreenPart::StageScreenPart;

  // At most one, and none in a guide. `firstChargeInfo` {`tabType`} in the data opens the first recharge besides.
  void checkRechargePop(const Value& data);

 private:
  bool promptAt(const BaseStagePoint* point);
  bool offersFirstRecharge() const;
  bool hasRecharged() const;
  void popUp(std::string_view view, const Value& data = {});
  void push(std::string_view view, std::string_view key, const Value& value);

  void offerFirstCharge();
  void offerHundred();
  void offerDailyCharge();
  void offerMonthCard();
  void offerDailyPurchase();
  void offerMembership();
  void offerFund();
  void offerCombatRace();
  void offerLoginReward();

  Inject<ActivitySystem> _activities{this};
  Inject<CustomDataSystem> _customData{this};
  Inject<FirstRechargeGifts> _firstGifts{this};
  Inject<Membership> _membership{this};
  Inject<MonthCards> _monthCards{this};
};
