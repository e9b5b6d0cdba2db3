#pragma once

#include "qel/base/config/ConfigReader.h"
#include "qel/gameplay/events/activity/model/BaseActivity.h"
#include "qel/rules/PaymentRules.h"

// Any order today earns a gift.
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

// Small packs for money, the records of "DailyPurchase", anew each day.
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
  // The purchases left today.
  int64_t getCurTimes(std::string_view id) const { return getMaxTimes(id) - _bought[id].asInt(); }
  std::string_view getSwitch() const override { return "closeRechargeAndVip"; }

 private:
  Value _bought;
};
