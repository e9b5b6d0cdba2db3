#pragma once

#include <string>
#include <vector>

#include "foundation/Value.h"
#include "qel/rules/PaymentRules.h"

// What the server says about a valued member, a player of a high VIP level: a contact, pictures and two gifts.
struct ValuedMember {
  // Takes the keys that are there. `isPurchased` never becomes false again.
  void synchronize(const Value& data);

  bool isPurchased = false, isBanned = false;
  int lockStatus = 0;
  int64_t rewardEndTime = 0;
  PrivilegeRewardStatus cycleRewardStatus{}, registRewardStatus{};
  std::vector<std::string> cyclePicUrls;
  std::string servicePicUrl, giftPicUrl;
  // The contact for valued members, as plain text.
  std::string content;
};
