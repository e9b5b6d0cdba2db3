#pragma once

#include <optional>
#include <vector>

#include "qel/rules/SignInRules.h"

// The player's month: which days he signed, and which extra rewards he took.
class MonthSignIn : public Object {
 public:
  // {`record`: day to status, `accReward`: a list, `signInSum`}; what is present replaces the old.
  void synchronize(const Value& data);

  // Days count from 1. Nothing for a day that is still to come.
  std::optional<SignInStatus> getStatus(int day) const;
  int getToday() const { return static_cast<int>(_days.size()); }
  int getAccRewardCount() const { return _accRewardCount; }
  int getSignInSum() const { return _signInSum; }

 private:
  std::vector<SignInStatus> _days;
  int _accRewardCount = 0;
  int _signInSum = 0;
};
