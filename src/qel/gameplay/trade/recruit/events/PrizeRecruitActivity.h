#pragma once

#include "qel/gameplay/trade/recruit/events/PrizePool.h"
#include "qel/gameplay/trade/recruit/events/RecruitActivity.h"

// The prize recruit, an event with several pools. A prize that was drawn is gone. A pool's top prize opens the next
// pool; in the last pool it is the event's hero, and fills that pool again. There is a ranking, too.
class PrizeRecruitActivity : public RecruitActivity {
 public:
  explicit PrizeRecruitActivity(std::string id);
  void synchronize(const Value& data) override;

  // Returns the ids of the pools in their order.
  const Value& getPrizePoolIdList() const { return getSetting("prizePools"); }
  const std::string& getCurPrizePoolId() const { return _curPrizePoolId; }
  // Returns null if the event has no such pool.
  const PrizePool* getPrizePoolById(std::string_view id) const;
  // Returns the price of a draw. If the player has too few coupons for it, the whole price is in diamonds.
  DrawPrice getRecruitRealCostIdAndCount(std::string_view drawId) const;
  // True if `prizeId` is the player's current pool, and it has enough prizes left for the draw.
  bool isRecruitValid(std::string_view prizeId, std::string_view drawId) const;

  std::string_view getHeroId() const { return getSetting("heroId").text(); }
  // Returns the key of the text that the screen shows as a hint.
  std::string_view getBubbleDesc() const { return getSetting("bubble").text(); }
  // Returns pictures that the event brings: {`heroBG`}, or `Value()` if it has none.
  const Value& getNewActivityResCfg() const { return getSetting("resources"); }
  // How far the shadow of the hero's picture, and the picture itself, stand from the middle of their area: [x, y] in
  // points.
  const Value& getHeroShowShadowPos() const { return getSetting("shadowPos"); }
  const Value& getHeroShowHeroPos() const { return getSetting("heroPos"); }
  double getHeroShowScale() const { return getSetting("heroScale").asNumber(1); }
  // Returns the recommended team: {`name`: the key of a text, `hero`: a list of ids, without the event's own hero}.
  const Value& getRecommendData() const { return getSetting("recommend"); }

  // Returns the points for the ranking that a single draw gives. A draw of ten gives ten times as many.
  int64_t getOnceScore() const { return getSetting("onceScore").asInt(); }
  // Returns the ids of the ranking's rewards in "ActivityTimeLimit".
  const Value& getActivityTimeLimit() const { return getSetting("ActivityTimeLimit"); }

  bool hasRedPoint() const override { return hasFreeDraw(); }

 private:
  std::vector<PrizePool> _prizePools;
  std::string _curPrizePoolId;
};
