#pragma once

#include "qel/gameplay/trade/recharge/model/MemberPrivilege.h"
#include "vosk/Injectable.h"

class DevelopSystem;
class PayOffSystem;
class RechargeService;

// What the player is for a time that he pays for: a member, who has a gift each day, and a subscriber.
class Membership : public Injectable {
 public:
  void synchronize(const Value& data);

  const MemberPrivilege& getMember() const { return _member; }
  const SubscribePrivilege& getSubscribe() const { return _subscription; }

  // A member's, of the day.
  bool hasGift() const;

  // A membership tells by EVT_PURCHASE_MEMBER_SUCC, a subscription by EVT_BUY_MONTHCARD_SUCC.
  void requestPurchaseMember(const std::string& type, const std::string& configId);
  // Tells by EVT_MEMBER_GETREWARD_SUCC.
  void requestGetPrivilegeReward(const std::string& type);

 private:
  Inject<PayOffSystem> _payOff{this};
  Inject<RechargeService> _service{this};
  MemberPrivilege _member;
  SubscribePrivilege _subscription;
};
