#pragma once

#include <optional>
#include <vector>

#include "qel/rules/SignInRules.h"

// The player's month: the days on which they signed in, and the extra rewards that they have taken.
class MonthSignIn : public Object {
 public:
  // Takes {`record`: day to status, `accReward`: a list, `signInSum`}. Parts that are missing stay as they were.
  void synchronize(const Value& data);

  // Returns the status of a day, counted from 1; `std::nullopt` for a day that hasn't come yet.
  std::optional<SignInStatus> getStatus(int day) const;
  int getToday() const { return static_cast<int>(_days.size()); }
  int getAccRewardCount() const { return _accRewardCount; }
  int getSignInSum() const { return _signInSum; }

 private:
  std::vector<SignInStatus> _days;
  int _accRewardCount = 0;
  int _signInSum = 0;
};
