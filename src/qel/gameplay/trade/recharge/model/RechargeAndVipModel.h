#pragma once

#include <map>
#include <set>

#include "qel/gameplay/trade/recharge/model/ChargeGuide.h"
#include "qel/gameplay/trade/recharge/model/MemberPrivilege.h"

// Diamonds for each day until it ends.
struct MonthCard {
  int64_t getMsLeft() const;
  bool isRunning() const { return getMsLeft() > 0; }
  bool canClaim() const { return isRunning() && rewardStatus == PrivilegeRewardStatus::kCanGet; }

  int64_t endTimeMs = 0;
  PrivilegeRewardStatus rewardStatus = PrivilegeRewardStatus::kCannotGet;
};

// What the player has bought and taken.
struct RechargeAndVipModel {
  void synchronize(const Value& data);

  std::set<std::string, std::less<>> boughtPacks;
  // VIP levels.
  std::set<int> takenFreeGifts, boughtGifts;
  std::map<std::string, MonthCard, std::less<>> monthCards;
  MemberPrivilege member;
  SubscribePrivilege subscribe;
  ChargeGuide guide;
};
