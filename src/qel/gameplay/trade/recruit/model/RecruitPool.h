#pragma once

#include <string>

#include "qel/gameplay/trade/recruit/RecruitTypes.h"

class Player;
struct BagEntry;

// The owner of some pools: `RecruitPoolManager` or an event.
class RecruitPoolOwner {
 public:
  virtual Player* getPlayer() const = 0;
  // True if coupons may be used for pools of this `RecruitPoolType`. The player can switch that off for some types.
  virtual bool usesCouponsFor(std::string_view /*poolType*/) const { return true; }

 protected:
  ~RecruitPoolOwner() = default;
};

// A draw that the player can make: its record of "DrawCard", and how many free and cheaper ones the player has left.
class RecruitPool : public Object {
 public:
  explicit RecruitPool(std::string_view id);
  // Takes {`saleTimes`: {`value`}, `freeTimes`: {`value`, `updateTime` in seconds}}, each if it is there.
  void sync(const Value& data);

  std::string_view getId() const { return _config["Id"].text(); }
  std::string_view getType() const { return _config["DrawCardType"].text(); }
  std::string getName() const;
  std::string getRareDesc() const;
  // Returns how many draws one request makes.
  int64_t getRecruitTimes() const { return _config["Number"].asInt(); }
  // Returns 10 if every tenth draw is certain to be a good one; 0 if none is.
  int64_t getSpecialRewardTimes() const { return _config["Times"][1].asInt(); }
  std::string_view getContentId() const { return _config["Content"].text(); }
  // Returns the best prizes as a list, or `Value()` if the pool names none.
  Value getShowRewards() const { return _config["ShowReward"].empty() ? Value() : _config["ShowReward"]; }
  // Returns what the player gets in addition with each draw.
  const Value& getNormalReward() const;

  std::string_view getCostId() const { return _config["CostType"].text(); }
  int64_t getCost() const { return _config["Cost"].asInt(); }
  double getCostOff() const { return _config["CostOff"].asNumber(); }
  std::string_view getCouponId() const { return _config["Coupon"].text(); }
  int64_t getCouponCost() const { return _config["CouponCost"].asInt(); }
  int64_t getCouponCount() const;
  // Returns the player's fragments of coupons, or null if there are none. They may be too few for a whole coupon.
  const BagEntry* getFragments() const;
  // Returns the price of the next request.
  DrawPrice getRealCostIdAndCount(const DrawPriceOptions& options = {}) const;
  // Returns the price as a list of costs. If the player has some coupons but too few, these are one cost, and diamonds
  // or gold for the missing ones are the other.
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
  // When the last free draw was made, in milliseconds of server time.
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

// A pool that belongs to an event.
class RecruitLimitUpPool : public RecruitPool {
 public:
  using RecruitPool::RecruitPool;
  // The position in the event's `drawCardId`, counting from 1.
  size_t getIndex() const { return _index; }
  void setIndex(size_t index) { _index = index; }

 private:
  size_t _index = 0;
};
