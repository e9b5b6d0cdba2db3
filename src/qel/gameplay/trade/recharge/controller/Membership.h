#pragma once

#include "qel/gameplay/trade/recharge/model/MemberPrivilege.h"
#include "vosk/Injectable.h"

class DevelopSystem;
class PayOffSystem;
class RechargeService;

// The player's membership, which brings a gift each day, and the player's subscription. Both are paid for a period.
class Membership : public Injectable {
 public:
  void synchronize(const Value& data);

  const MemberPrivilege& getMember() const { return _member; }
  const SubscribePrivilege& getSubscribe() const { return _subscription; }

  // True if today's gift for members can be taken.
  bool hasGift() const;

  // Buys a membership or a subscription. EVT_PURCHASE_MEMBER_SUCC or EVT_BUY_MONTHCARD_SUCC follows.
  void requestPurchaseMember(const std::string& type, const std::string& configId);
  // Takes today's gift for members. EVT_MEMBER_GETREWARD_SUCC follows.
  void requestGetPrivilegeReward(const std::string& type);

 private:
  Inject<PayOffSystem> _payOff{this};
  Inject<RechargeService> _service{this};
  MemberPrivilege _member;
  SubscribePrivilege _subscription;
};
