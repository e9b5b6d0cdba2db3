#pragma once

#include "qel/gameplay/campaign/stage/view/map/StageScreenPart.h"

class ActivitySystem;
class CustomDataSystem;
class FirstRechargeGifts;
class Membership;
class MonthCards;

// Offers that the map makes to the player after certain points, which the constant "StagePunchFace" lists. Each is made
// once, and one that doesn't suit the player counts as made.
class RechargePrompts : public StageScreenPart {
 public:
  using StageScreenPart::StageScreenPart;

  // Makes one offer at most, and none during a guide. If the data has `firstChargeInfo` {`tabType`}, the popup of the
  // first recharge opens too.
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
