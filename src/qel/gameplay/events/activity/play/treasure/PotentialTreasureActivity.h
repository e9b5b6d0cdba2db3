#pragma once

#include <optional>

#include "qel/gameplay/events/activity/model/BaseActivity.h"

class PotentialTreasureSystem;

// The treasure stone. Its layers hold better and better prizes of the day's offer. A prize waits until the player takes
// it.
class PotentialTreasureActivity : public BaseActivity {
 public:
  struct Prize {
    Value reward;
    // The weekday of the offer that the prize comes from, even if the player takes it on a later day; 0 is Sunday.
    int weekDay;
    // The prize's layer, counted from 1.
    int layer;
    bool isDoubled;
  };

  using BaseActivity::BaseActivity;
  void synchronize(const Value& data) override;

  int getFreeDrawTimes() const { return _freeDrawTimes; }
  int getFreeTotalNum() const { return getActivityConfig()["freeTimes"].asInt32(); }
  // Returns when the next free draw is ready, in milliseconds of the server's clock.
  int64_t getFreeEndTime() const { return _freeEndTime; }
  // `getFreeCloodsTimes` returns the seconds of a whole cool-down, `getFreeCostDiamond` the price for skipping it.
  int64_t getFreeCloodsTimes() const { return getActivityConfig()["freeCoolDown"].asInt(); }
  int64_t getFreeCostDiamond() const { return getActivityConfig()["freeCostDiamond"].asInt(); }
  int64_t getDrawCost() const { return getActivityConfig()["drawCost"].asInt(); }
  // Returns the weekday's record of "PotentialTreasure"; 0 is Sunday.
  const Value& getCurrentConfig(int weekDay) const;

  const std::optional<Prize>& getPrize() const { return _prize; }
  // Return the price for opening the next layer, and that for doubling the prize; `std::nullopt` if it isn't possible.
  std::optional<int64_t> getOpenCost() const { return getCostOf("openCosts"); }
  std::optional<int64_t> getDoubleCost() const { return getCostOf("doubleCosts"); }

  bool hasRedPoint() const override;

 private:
  std::optional<int64_t> getCostOf(std::string_view list) const;

  int _freeDrawTimes = 0;
  int64_t _freeEndTime = 0;
  std::optional<Prize> _prize;
};
