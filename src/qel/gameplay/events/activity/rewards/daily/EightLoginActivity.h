#pragma once

#include "qel/base/config/ConfigReader.h"
#include "qel/gameplay/events/activity/model/ActivityTask.h"
#include "qel/gameplay/events/activity/model/BaseActivity.h"

// An event with a reward for each of the player's first login days, which count from 1.
class EightLoginActivity : public BaseActivity {
 public:
  static constexpr const char* kType = "EIGHTLOGIN";
  using BaseActivity::BaseActivity;
  void synchronize(const Value& data) override {
    BaseActivity::synchronize(data);
    _loginDays = data["loginDays"].asInt32(_loginDays);
    if (data.has("received")) _received = data["received"];
  }
  bool hasRedPoint() const override { return static_cast<int>(_received.size()) < _loginDays; }

  int getDayCount() const { return static_cast<int>(getActivityConfig()["rewards"].size()); }
  // Returns the day's record of "Reward".
  const Value& getReward(int day) const {
    return ConfigReader::getRecordById("Reward", getActivityConfig()["rewards"][day - 1].text());
  }
  ActivityTaskStatus getStatus(int day) const {
    if (_received.has(std::to_string(day))) return ActivityTaskStatus::kGet;
    return day <= _loginDays ? ActivityTaskStatus::kFinishNotGet : ActivityTaskStatus::kUnfinish;
  }

 private:
  int _loginDays = 0;
  Value _received;
};
