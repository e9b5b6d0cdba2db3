#pragma once

#include <optional>

#include "foundation/Value.h"

// What has become of a day of the month.
enum class SignInStatus { kOpen = 0, kDoubleOpen = 1, kDone = 2 };

// The player's month: which days he signed, and which extra rewards he took.
class MonthSignIn : public Object {
 public:
  // {`record`: day to status, `accReward`: a list, `signInSum`}; what is present replaces the old.
  void synchronize(const Value& data);

  // Days count from 1. Nothing for a day that is still to come.
  std::optional<SignInStatus> getStatus(int day) const;
  int getToday() const { return static_cast<int>(_record.size()); }
  int getAccRewardCount() const { return static_cast<int>(_accReward.size()); }
  int getSignInSum() const { return _signInSum; }

 private:
  Value _record, _accReward;
  int _signInSum = 0;
};
