#pragma once

#include "qel/gameplay/events/activity/model/BaseActivity.h"

// The newcomer's jar: a daily wish adds to an amount, whose tier is the reward of the event's last days.
class NewPlayActivity : public BaseActivity {
 public:
  using BaseActivity::BaseActivity;
  void synchronize(const Value& data) override;

  int64_t getExpectAmount() const { return _expectAmount; }
  // Empty until the reward is taken.
  const Value& getObtainedNumDays() const { return _obtainedNumDays; }
  bool getIsAreadyExpectDay() const { return _isAreadyExpectDay; }
  bool isCanReceiveTime() const;
  struct DaysLeft {
    int64_t whole;
    double fraction;
  };
  // To the event's end, cut off towards zero.
  DaysLeft getCountdown() const;

  // Each {`Rank`: [its lowest amount], `Reward`}.
  const Value& getTiers() const { return getActivityConfig()["ScoreReward"]; }
  struct Tier {
    int64_t lowestAmount;
    std::string rewardId;
  };
  Tier getCanReceiveId() const;

  bool hasRewardToGet() const { return isCanReceiveTime() && _obtainedNumDays.empty() && _expectAmount != 0; }
  bool hasRedPointButton() const { return !_isAreadyExpectDay && !isCanReceiveTime(); }
  bool hasRedPointBox() const { return hasRewardToGet(); }
  bool hasRedPoint() const override { return hasRewardToGet() || hasRedPointButton(); }

 private:
  int64_t _expectAmount = 0;
  Value _obtainedNumDays;
  bool _isAreadyExpectDay = false;
};
