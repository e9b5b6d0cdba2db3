#pragma once

#include <string>

#include "qel/gameplay/trade/recruit/RecruitTypes.h"

class Player;
struct BagEntry;

// Who holds pools: the manager, or an event.
class RecruitPoolOwner {
 public:
  virtual Player* getPlayer() const = 0;
  // Its switch for that `RecruitPoolType`; without one coupons may always be used.
  virtual bool usesCouponsFor(std::string_view /*poolType*/) const { return true; }

 protected:
  ~RecruitPoolOwner() = default;
};

// One draw that the player can make: its record of "DrawCard", and his free and cheaper draws of it.
class RecruitPool : public Object {
 public:
  explicit RecruitPool(std::string_view id);
  // {`saleTimes`: {`value`}, `freeTimes`: {`value`, `updateTime` in seconds}}
  void sync(const Value& data);

  std::string_view getId() const { return _config["Id"].text(); }
  std::string_view getType() const { return _config["DrawCardType"].text(); }
  std::string getName() const;
  std::string getRareDesc() const;
  // Draws a request.
  int64_t getRecruitTimes() const { return _config["Number"].asInt(); }
  // Every draw of this number is a good one.
  int64_t getSpecialRewardTimes() const { return _config["Times"][1].asInt(); }
  std::string_view getContentId() const { return _config["Content"].text(); }
  // A list, or nothing.
  Value getShowRewards() const { return _config["ShowReward"].empty() ? Value() : _config["ShowReward"]; }
  // What comes with each draw.
  const Value& getNormalReward() const;

  std::string_view getCostId() const { return _config["CostType"].text(); }
  int64_t getCost() const { return _config["Cost"].asInt(); }
  double getCostOff() const { return _config["CostOff"].asNumber(); }
  std::string_view getCouponId() const { return _config["Coupon"].text(); }
  int64_t getCouponCost() const { return _config["CouponCost"].asInt(); }
  // How many the player holds.
  int64_t getCouponCount() const;
  // The fragments that join into one. Null when he holds none.
  const BagEntry* getFragments() const;
  // The price of the next request.
  DrawPrice getRealCostIdAndCount(const DrawPriceOptions& options = {}) const;
  // The same as a list of costs, which has two parts where some but too few coupons are topped up.
  Value getToppedUpCosts(const DrawPriceOptions& options = {}) const;
  bool isOnSale(const DrawPriceOptions& options = {}) const;

  std::string_view getFreeReset() const { return _config["FreeReset"].text(); }
  std::string_view getOffReset() const { return _config["OffReset"].text(); }
  int64_t getFreeTimes() const { return _standing.freeTimes; }
  void setFreeTimes(int64_t times) { _standing.freeTimes = times; }
  int64_t getDailyFreeTimes() const { return _standing.dailyFreeTimes; }
  void setDailyFreeTimes(int64_t times) { _standing.dailyFreeTimes = times; }
  int64_t getSaleTimes() const { return _standing.saleTimes; }
  void setSaleTimes(int64_t times) { _standing.saleTimes = times; }
  // Server milliseconds.
  int64_t getLastFreeTimestamp() const { return _standing.lastFreeMs; }
  void setLastFreeTimestamp(int64_t timeMs) { _standing.lastFreeMs = timeMs; }

  const RecruitPoolOwner* getOwner() const { return _owner; }
  void setOwner(const RecruitPoolOwner* owner) { _owner = owner; }
  Player* getPlayer() const { return _owner->getPlayer(); }

 private:
  DrawStanding getStanding() const;

  const Value _config;
  const RecruitPoolOwner* _owner = nullptr;
  DrawStanding _standing;
};

class RecruitHeroPool : public RecruitPool {
 public:
  using RecruitPool::RecruitPool;
};

class RecruitEquipPool : public RecruitPool {
 public:
  using RecruitPool::RecruitPool;
};

class RecruitTimePool : public RecruitPool {
 public:
  using RecruitPool::RecruitPool;
};

class RecruitSignetPool : public RecruitPool {
 public:
  using RecruitPool::RecruitPool;
  Value getRealCostIdAndCountForSignet() const { return getToppedUpCosts(); }
};

// A pool of an event.
class RecruitLimitUpPool : public RecruitPool {
 public:
  using RecruitPool::RecruitPool;
  // Its position in the event's `drawCardId`, from 1.
  size_t getIndex() const { return _index; }
  void setIndex(size_t index) { _index = index; }

 private:
  size_t _index = 0;
};
