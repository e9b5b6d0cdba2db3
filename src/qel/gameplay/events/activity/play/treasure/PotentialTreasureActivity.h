#pragma once

#include <optional>

#include "qel/gameplay/events/activity/model/BaseActivity.h"

class PotentialTreasureSystem;

// A stone whose layers hold better and better prizes of the day's offer. A prize waits until it is taken.
class PotentialTreasureActivity : public BaseActivity {
 public:
  struct Prize {
    Value reward;
    // Whose offer it is from, also on the days after; 0 is Sunday.
    int weekDay;
    // From 1.
    int layer;
    bool isDoubled;
  };

  using BaseActivity::BaseActivity;
  void synchronize(const Value& data) override;

  int getFreeDrawTimes() const { return _freeDrawTimes; }
  int getFreeTotalNum() const { return getActivityConfig()["freeTimes"].asInt32(); }
  // Server milliseconds.
  int64_t getFreeEndTime() const { return _freeEndTime; }
  // Of a whole cool-down, in seconds; and what it costs to skip one.
  int64_t getFreeCloodsTimes() const { return getActivityConfig()["freeCoolDown"].asInt(); }
  int64_t getFreeCostDiamond() const { return getActivityConfig()["freeCostDiamond"].asInt(); }
  int64_t getDrawCost() const { return getActivityConfig()["drawCost"].asInt(); }
  // A record of "PotentialTreasure"; 0 is Sunday.
  const Value& getCurrentConfig(int weekDay) const;

  const std::optional<Prize>& getPrize() const { return _prize; }
  // Nothing where that can't be done with the prize.
  std::optional<int64_t> getOpenCost() const { return getCostOf("openCosts"); }
  std::optional<int64_t> getDoubleCost() const { return getCostOf("doubleCosts"); }

  bool hasRedPoint() const override;

 private:
  std::optional<int64_t> getCostOf(std::string_view list) const;

  int _freeDrawTimes = 0;
  int64_t _freeEndTime = 0;
  std::optional<Prize> _prize;
};
