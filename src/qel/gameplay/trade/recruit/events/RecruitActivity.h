#pragma once

#include "qel/gameplay/events/activity/model/BaseActivity.h"
#include "qel/gameplay/trade/recruit/model/RecruitPool.h"

// Base of events with pools of their own: one for each id in the event's setting `drawCardId`, of which the first is
// for single draws.
class RecruitActivity : public BaseActivity, public RecruitPoolOwner {
 public:
  using Pools = std::vector<Ref<RecruitLimitUpPool>>;

  explicit RecruitActivity(std::string id);
  // Takes the event's data. `drawCounters` has the state of each pool, by its position from 0.
  void synchronize(const Value& data) override;

  Player* getPlayer() const override { return BaseActivity::getPlayer(); }
  const Pools& getRecruitPools() const { return _recruitPools; }
  // These return null if there is no such pool. Indexes count from 1.
  RecruitLimitUpPool* getRecruitPoolByIndex(size_t index) const;
  RecruitLimitUpPool* getRecruitPoolById(std::string_view poolId) const;
  // Returns the position by which requests name the pool, counting from 0. `std::nullopt` if the event has no such
  // pool.
  std::optional<size_t> getRecruitTypeByPoolId(std::string_view poolId) const;
  // Returns the coupon of the last pool.
  std::string_view getCouponId() const { return _recruitPools.back()->getCouponId(); }
  bool hasFreeDraw() const;

  // Returns the VIP level from which on players may draw.
  int getVipCondition() const { return getSetting("vip").asInt32(); }
  // Returns the published rates: a list of {`desc`, `num`}.
  const Value& getProShow() const { return getSetting("proShow"); }
  // Returns the ids of the event's heroes.
  const Value& getShowHero() const { return getSetting("hero"); }

 protected:
  const Value& getSetting(std::string_view key) const { return getActivityConfig()[key]; }

 private:
  Pools _recruitPools;
};
