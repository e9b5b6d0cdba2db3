#pragma once

#include "foundation/Value.h"
#include "qel/gameplay/contests/pageant/view/popups/PageantPopup.h"
#include "qel/gameplay/shared/boards/RankRewardMediator.h"

class BeautyPageantRound;
class RankSystem;

// What a heroine's fans earn by their rank: {`crossId`, `roundId`, `showTimer`: true to show how long the vote still
// runs}.
class BeautyPageantRankRewardPopup : public PageantPopup<RankRewardMediator> {
 public:
  void enterWithData(const Value& data) override;

 protected:
  RankRewards makeContent(const Value& data) override;

 private:
  // Returns the better of the player's ranks on the two sides, as far as the game knows them, or 0 if there is none.
  int64_t findOwnRank(const BeautyPageantRound& round);

  Inject<RankSystem> _rankSystem{this};
};
