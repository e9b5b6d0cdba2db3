#pragma once

#include "qel/base/config/ConfigReader.h"
#include "qel/gameplay/events/activity/model/BaseActivity.h"
#include "qel/rules/PaymentRules.h"

// An event with a gift for players who pay for anything today.
class DailyFirstChargeActivity : public BaseActivity {
 public:
  using BaseActivity::BaseActivity;
  void synchronize(const Value& data) override {
    BaseActivity::synchronize(data);
    _status = static_cast<PrivilegeRewardStatus>(data["status"].asInt32());
  }

  PrivilegeRewardStatus getStatus() const { return _status; }
  const Value& getReward() const {
    return ConfigReader::getDataByNameIdAndKey("Reward", getActivityConfig()["reward"].text(), "Content");
  }
  std::string_view getSwitch() const override { return "closeRechargeAndVip"; }
  bool hasRedPoint() const override { return _status == PrivilegeRewardStatus::kCanGet; }

 private:
  PrivilegeRewardStatus _status = PrivilegeRewardStatus::kCannotGet;
};

// An event that sells small packs for money, the records of "DailyPurchase". Each can be bought a number of times a
// day.
class DailyPurchaseActivity : public BaseActivity {
 public:
  using BaseActivity::BaseActivity;
  void synchronize(const Value& data) override {
    BaseActivity::synchronize(data);
    _bought = data["bought"];
  }

  std::vector<std::string> getShowIds() const { return ConfigReader::getKeysOfTable("DailyPurchase"); }
  int64_t getMaxTimes(std::string_view id) const {
    return ConfigReader::getDataByNameIdAndKey("DailyPurchase", id, "Times").asInt();
  }
  // Returns how often the player can still buy the pack today.
  int64_t getCurTimes(std::string_view id) const { return getMaxTimes(id) - _bought[id].asInt(); }
  std::string_view getSwitch() const override { return "closeRechargeAndVip"; }

 private:
  Value _bought;
};
