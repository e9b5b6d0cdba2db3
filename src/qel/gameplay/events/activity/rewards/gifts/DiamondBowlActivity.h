#pragma once

#include "qel/gameplay/events/activity/model/BaseActivity.h"

// The bowl that saves a share of the diamonds that the player spends, and gives it back in the event's last days.
class DiamondBowlActivity : public BaseActivity {
 public:
  static constexpr const char* kType = "DIAMONDBOWL";
  using BaseActivity::BaseActivity;
  void synchronize(const Value& data) override;
  bool hasRedPointAt(int64_t seconds) const override;

  // The last phase, in seconds. What is spent then counts no more.
  int64_t getShowTimeLength() const;
  bool isPayingOut(int64_t seconds) const { return seconds >= getEndTime() / 1000 - getShowTimeLength(); }
  int64_t getCurPay() const { return _curPay; }
  // {`ratio`, `showType`, `rank`}
  const Value& getpayData() const;
  // Where the next step begins; 0 on the last.
  int64_t getNextCost() const;
  int64_t getSaveAmount() const;
  // Whether the bowl was collected.
  bool getAllRewardStatus() const { return _isCollected; }

  struct Milestone {
    std::string reward;
    int64_t rank;
    bool get;
  };
  std::vector<Milestone> getRewardShow() const;
  int64_t getMaxCost() const { return getActivityConfig()["maxCost"].asInt(); }
  // The milestones stand evenly from 7.3 to 92.3 per cent of the bar; a single one at 92.3.
  double getBarPercent() const;

 private:
  int64_t _curPay = 0;
  Value _claimed;
  bool _isCollected = false;
};
