#pragma once

#include "qel/gameplay/events/activity/model/BaseActivity.h"
#include "qel/gameplay/trade/recruit/model/RecruitPool.h"

// Base of the events that have pools of their own: one for each id of the setting `drawCardId`, the single draw first.
class RecruitActivity : public BaseActivity, public RecruitPoolOwner {
 public:
  using Pools = std::vector<Ref<RecruitLimitUpPool>>;

  explicit RecruitActivity(std::string id);
  // `drawCounters`, by position from 0.
  void synchronize(const Value& data) override;

  Player* getPlayer() const override { return BaseActivity::getPlayer(); }
  const Pools& getRecruitPools() const { return _recruitPools; }
  // From 1. These give null when there is none.
  RecruitLimitUpPool* getRecruitPoolByIndex(size_t index) const;
  RecruitLimitUpPool* getRecruitPoolById(std::string_view poolId) const;
  // What a request names the pool by: its position from 0.
  std::optional<size_t> getRecruitTypeByPoolId(std::string_view poolId) const;
  // That of the last pool.
  std::string_view getCouponId() const { return _recruitPools.back()->getCouponId(); }
  bool hasFreeDraw() const;

  // The VIP level that it takes.
  int getVipCondition() const { return getSetting("vip").asInt32(); }
  // The published rates: a list of {`desc`, `num`}.
  const Value& getProShow() const { return getSetting("proShow"); }
  // Hero ids.
  const Value& getShowHero() const { return getSetting("hero"); }

 protected:
  const Value& getSetting(std::string_view key) const { return getActivityConfig()[key]; }

 private:
  Pools _recruitPools;
};
