#pragma once

#include <optional>

#include "qel/gameplay/contests/arena/model/ArenaReward.h"
#include "vosk/Injectable.h"

class ArenaService;
class ArenaSystem;
class DevelopSystem;
namespace story {
class StoryDirector;
}

// What a player's rank, score and season earn him: taking it, and the bubbles that point at it.
class ArenaPrizes : public Injectable {
 public:
  void requestGetReward(ArenaRewardType type, int64_t threshold);
  void requestGetAllScoreReward(ArenaRewardType type);
  void requestGetSeasonReward();

  // The rewards after the player's effects.
  Value adjustRewards(const Value& rewards) const;
  // In the rank rewards that reaching this rank would earn.
  int64_t getCanGetDiamondRewardCounts(int64_t rank) const;

  // The best rank reward that waits and is worth a bubble; or empty.
  std::string getAwardBubbleRewardId() const;
  // The ranks left to the next rank reward, when it is near.
  std::optional<int64_t> getShowNextBubbleLevel() const;
  // Once a day, in a player's first week.
  bool isShowRankDimondRewardTip() const;
  void saveGetReawardTipState();
  // True once, in that week.
  bool hasDimondBubbleTip();

 private:
  std::string getDiamondTipKey() const;
  bool isInFirstWeek() const;

  Inject<ArenaService> _service{this};
  Inject<ArenaSystem> _arenaSystem{this};
  Inject<DevelopSystem> _developSystem{this};
  Inject<story::StoryDirector> _storyDirector{this};
};
