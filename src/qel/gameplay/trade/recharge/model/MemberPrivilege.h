#pragma once

#include <string>

#include "foundation/Value.h"
#include "qel/rules/PaymentRules.h"

// The `type` of a row of privileges.
namespace PrivilegeType {
inline constexpr std::string_view kFrame = "FRAME", kNormal = "NORMAL", kReward = "REWARD";
}

// A paid period, as the row of "Member" for this kind of device sells it. It is over when its end time has passed,
// whatever the server said last; without one it goes on.
class PaidPrivilege {
 public:
  // Takes the fields that are present and not false.
  void synchronize(const Value& data);

  const std::string& getType() const { return _type; }
  // Empty when none is sold here.
  std::string getConfigId() const { return _row["Id"].asText(); }
  std::string getPayId() const { return _row["Pay"].asText(); }
  // Server milliseconds; -1 when none was told.
  int64_t getEndTime() const { return _endTime; }
  int64_t getMsLeft() const;
  // Only in its last days, and afterwards.
  bool isBuyingOffered() const;

 protected:
  explicit PaidPrivilege(std::string type);
  bool isRunning() const { return _isPurchased && (_endTime < 0 || getMsLeft() > 0); }

  Value _row;

 private:
  std::string _type;
  int64_t _endTime = -1;
  bool _isPurchased = false;
};

class MemberPrivilege : public PaidPrivilege {
 public:
  MemberPrivilege() : PaidPrivilege("MEMBER") {}
  void synchronize(const Value& data);

  bool getIsMember() const { return isRunning(); }
  // Rows of {`type`, `desc`, `icon`, `tips`, `special`}.
  const Value& getMemberPrivilegeList() const { return _row["Desc"]; }
  // -1 when none is sold here.
  double getMemberPrice() const;
  PrivilegeRewardStatus getRewardStatus() const {
    return isRunning() ? _rewardStatus : PrivilegeRewardStatus::kCannotGet;
  }

 private:
  PrivilegeRewardStatus _rewardStatus = PrivilegeRewardStatus::kCannotGet;
};

class SubscribePrivilege : public PaidPrivilege {
 public:
  SubscribePrivilege() : PaidPrivilege("SUBSCRIBE") {}

  bool getHasSubscribed() const { return isRunning(); }
  const Value& getSubscribePrivilegeList() const { return _row["Desc"]; }
};
