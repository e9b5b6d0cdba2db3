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

// What rank, score and season earn the player: taking the rewards, and the bubbles that point at them.
class ArenaPrizes : public Injectable {
 public:
  void requestGetReward(ArenaRewardType type, int64_t threshold);
  void requestGetAllScoreReward(ArenaRewardType type);
  void requestGetSeasonReward();

  // Returns the rewards with the bonuses that the player's effects add.
  Value adjustRewards(const Value& rewards) const;
  // Returns the diamonds of all rank rewards that `rank` is good enough for and that the player hasn't taken.
  int64_t getCanGetDiamondRewardCounts(int64_t rank) const;

  // Returns the id of the best rank reward that can be taken and that the bubble may show, or "" if there is none.
  std::string getAwardBubbleRewardId() const;
  // Returns how many ranks the player has to climb for the next rank reward if it is near, otherwise std::nullopt.
  std::optional<int64_t> getShowNextBubbleLevel() const;
  // True in a player's first week, until the tip about diamonds for ranks has been shown that day.
  bool isShowRankDimondRewardTip() const;
  void saveGetReawardTipState();
  // Returns true at the first call in the player's first week, and false at all others.
  bool hasDimondBubbleTip();

 private:
  std::string getDiamondTipKey() const;
  bool isInFirstWeek() const;

  Inject<ArenaService> _service{this};
  Inject<ArenaSystem> _arenaSystem{this};
  Inject<DevelopSystem> _developSystem{this};
  Inject<story::StoryDirector> _storyDirector{this};
};
