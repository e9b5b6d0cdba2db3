#pragma once

#include <string>

#include "foundation/Value.h"
#include "qel/rules/PaymentRules.h"

// What a row in a list of privileges is about, as its `type`.
namespace PrivilegeType {
inline constexpr std::string_view kFrame = "FRAME", kNormal = "NORMAL", kReward = "REWARD";
}

// A privilege that is paid for a period: a record of "Member" that is sold on this kind of device. It ends at its end
// time, whether or not the server has already told so. Without an end time it doesn't end.
class PaidPrivilege {
 public:
  // Reads the fields that the data have. Fields that are missing or false keep their values.
  void synchronize(const Value& data);

  const std::string& getType() const { return _type; }
  // These return "" if no such privilege is sold on this kind of device.
  std::string getConfigId() const { return _row["Id"].asText(); }
  std::string getPayId() const { return _row["Pay"].asText(); }
  // When the period ends, in milliseconds of server time; -1 if the server has sent no end.
  int64_t getEndTime() const { return _endTime; }
  int64_t getMsLeft() const;
  // True in the last days of the period, when it is over, and if it has no end time. Only then can the player buy the
  // next one.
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
  // Returns a list of {`type`, `desc`, `icon`, `tips`, `special`}.
  const Value& getMemberPrivilegeList() const { return _row["Desc"]; }
  // Returns -1 if no membership is sold on this kind of device.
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
