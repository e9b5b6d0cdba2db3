#pragma once

#include "qel/gameplay/trade/recharge/view/RechargeTab.h"

class ActivitySystem;
class MemberPrivilege;
class Membership;

// The tab that sells the membership and shows what members get.
class RechargeMemberMediator : public RechargeTab {
 public:
  void setupView(RechargeMainMediator* host, const Value& data) override;
  void refreshView() override;
  // Returns a time in two units: days and hours if it is more than three days, hours and minutes if it is more than an
  // hour, otherwise minutes and seconds.
  static std::string describeTimeLeft(int64_t seconds);

 private:
  void addRow(const Value& privilege);
  void refreshRow(Node* row, const Value& privilege);
  void onClickBuy();
  void onClickClaim();
  void showFramePopup(const Value& privilege);
  void onTouchRules(Node* button, TouchEventType type);
  void onPurchased();
  void onClaimed(const Event& event);

  Inject<ActivitySystem> _activitySystem{this};
  Inject<Membership> _membership{this};
  const MemberPrivilege* _member = nullptr;
  bool _isMemberBefore = false;
};
