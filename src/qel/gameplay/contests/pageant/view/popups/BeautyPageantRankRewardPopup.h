#pragma once

#include "foundation/Value.h"
#include "qel/gameplay/contests/pageant/view/popups/PageantPopup.h"
#include "qel/gameplay/shared/boards/RankRewardMediator.h"

class BeautyPageantRound;
class RankSystem;

// What a heroine's fans get by their place: {`crossId`, `roundId`, `showTimer`}.
class BeautyPageantRankRewardPopup : public PageantPopup<RankRewardMediator> {
 public:
  void enterWithData(const Value& data) override;

 protected:
  RankRewards makeContent(const Value& data) override;

 private:
  // The better of his two, as far as the game has heard; 0 for none.
  int64_t findOwnRank(const BeautyPageantRound& round);

  Inject<RankSystem> _rankSystem{this};
};
