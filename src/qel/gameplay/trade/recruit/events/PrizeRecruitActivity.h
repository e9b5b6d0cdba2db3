#pragma once

#include "qel/gameplay/trade/recruit/events/PrizePool.h"
#include "qel/gameplay/trade/recruit/events/RecruitActivity.h"

// The prize recruit: a track of pools that are drawn without putting back, a featured hero in the last, and a ranking.
class PrizeRecruitActivity : public RecruitActivity {
 public:
  explicit PrizeRecruitActivity(std::string id);
  void synchronize(const Value& data) override;

  // Their ids, in the order of the track.
  const Value& getPrizePoolIdList() const { return getSetting("prizePools"); }
  const std::string& getCurPrizePoolId() const { return _curPrizePoolId; }
  // Null for one that isn't on the track.
  const PrizePool* getPrizePoolById(std::string_view id) const;
  // Of one of its pools. Coupons are never topped up here.
  DrawPrice getRecruitRealCostIdAndCount(std::string_view drawId) const;
  // The prize pool is the current one, and holds enough prizes.
  bool isRecruitValid(std::string_view prizeId, std::string_view drawId) const;

  std::string_view getHeroId() const { return getSetting("heroId").text(); }
  // The key of a text.
  std::string_view getBubbleDesc() const { return getSetting("bubble").text(); }
  // {`heroBG`}, or nothing.
  const Value& getNewActivityResCfg() const { return getSetting("resources"); }
  // [x, y]
  const Value& getHeroShowShadowPos() const { return getSetting("shadowPos"); }
  const Value& getHeroShowHeroPos() const { return getSetting("heroPos"); }
  double getHeroShowScale() const { return getSetting("heroScale").asNumber(1); }
  // {`name`: the key of a text, `hero`: ids}
  const Value& getRecommendData() const { return getSetting("recommend"); }

  int64_t getOnceScore() const { return getSetting("onceScore").asInt(); }
  // Ids of "ActivityTimeLimit".
  const Value& getActivityTimeLimit() const { return getSetting("ActivityTimeLimit"); }

  bool hasRedPoint() const override { return hasFreeDraw(); }

 private:
  std::vector<PrizePool> _prizePools;
  std::string _curPrizePoolId;
};
