#pragma once

#include "foundation/Value.h"
#include "qel/gameplay/shared/boards/RankRewardMediator.h"

class BeautyPageantRound;
class BeautyPageantSeason;
class BeautyPageantSystem;
class RankSystem;

// What a heroine's fans get by their place: {`crossId`, `roundId`, `showTimer`}.
class BeautyPageantRankRewardPopup : public RankRewardMediator {
 public:
  void enterWithData(const Value& data) override;

 protected:
  RankRewards makeContent(const Value& data) override;

 private:
  // The better of his two, as far as the game has heard; 0 for none.
  int64_t findOwnRank(const BeautyPageantSeason& season, const BeautyPageantRound& round);

  Inject<BeautyPageantSystem> _system{this};
  Inject<RankSystem> _rankSystem{this};
};
