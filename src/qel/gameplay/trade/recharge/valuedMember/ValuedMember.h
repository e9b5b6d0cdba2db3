#pragma once

#include <string>
#include <vector>

#include "foundation/Value.h"
#include "qel/rules/PaymentRules.h"

// What the server says of a player from a high VIP level on: a contact, pictures and two gifts.
struct ValuedMember {
  // Takes the keys that are present; `isPurchased` only when it is true.
  void synchronize(const Value& data);

  bool isPurchased = false, isBanned = false;
  int lockStatus = 0;
  int64_t rewardEndTime = 0;
  PrivilegeRewardStatus cycleRewardStatus{}, registRewardStatus{};
  std::vector<std::string> cyclePicUrls;
  std::string servicePicUrl, giftPicUrl;
  // The contact, as plain text.
  std::string content;
};
