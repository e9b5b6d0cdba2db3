#pragma once

#include "qel/gameplay/events/activity/model/BaseActivity.h"

// The newcomer's jar. A daily wish adds to an amount. The tier that the amount reaches is the reward in the event's
// last days.
class NewPlayActivity : public BaseActivity {
 public:
  using BaseActivity::BaseActivity;
  void synchronize(const Value& data) override;

  int64_t getExpectAmount() const { return _expectAmount; }
  // Returns the day on which the player has taken the reward, as a list; empty until then.
  const Value& getObtainedNumDays() const { return _obtainedNumDays; }
  bool getIsAreadyExpectDay() const { return _isAreadyExpectDay; }
  bool isCanReceiveTime() const;
  struct DaysLeft {
    int64_t whole;
    double fraction;
  };
  // Returns the days until the event's end: the whole ones, and the fraction of a day that remains.
  DaysLeft getCountdown() const;

  // Returns the tiers, each as {`Rank`: [the lowest amount that reaches it], `Reward`}.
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
