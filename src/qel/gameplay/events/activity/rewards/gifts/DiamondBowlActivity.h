#pragma once

#include "qel/gameplay/events/activity/model/BaseActivity.h"

// The diamond bowl. It saves a share of the diamonds that the player spends, and gives it back in the event's last
// days.
class DiamondBowlActivity : public BaseActivity {
 public:
  static constexpr const char* kType = "DIAMONDBOWL";
  using BaseActivity::BaseActivity;
  void synchronize(const Value& data) override;
  bool hasRedPointAt(int64_t seconds) const override;

  // Returns the length of the last phase in seconds. Diamonds that are spent in it no longer count.
  int64_t getShowTimeLength() const;
  bool isPayingOut(int64_t seconds) const { return seconds >= getEndTime() / 1000 - getShowTimeLength(); }
  int64_t getCurPay() const { return _curPay; }
  // Returns the step that the player has reached: {`ratio`, `showType`, `rank`}.
  const Value& getpayData() const;
  // Returns how many diamonds must be spent in all for the next step; 0 if there is none.
  int64_t getNextCost() const;
  int64_t getSaveAmount() const;
  // True if the player has collected the bowl's content.
  bool getAllRewardStatus() const { return _isCollected; }

  struct Milestone {
    std::string reward;
    int64_t rank;
    bool get;
  };
  std::vector<Milestone> getRewardShow() const;
  int64_t getMaxCost() const { return getActivityConfig()["maxCost"].asInt(); }
  // Returns how full the bar is, in per cent. The milestones are spread evenly from 7.3 to 92.3 per cent; a single one
  // is at 92.3.
  double getBarPercent() const;

 private:
  int64_t _curPay = 0;
  Value _claimed;
  bool _isCollected = false;
};
