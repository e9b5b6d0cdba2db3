#pragma once

#include "qel/gameplay/trade/recharge/view/RechargeTab.h"

class ActivitySystem;
class MemberPrivilege;
class Membership;

// Sells the membership, and shows what it gives.
class RechargeMemberMediator : public RechargeTab {
 public:
  void setupView(RechargeMainMediator* host, const Value& data) override;
  void refreshView() override;
  // Its two largest units: days from more than three on, hours from more than one.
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
