#pragma once

#include "qel/gameplay/shared/battle/BattleResultMediator.h"

class DevelopSystem;

// How a battle ended, from the player's side: {`isWin`, `attackerInfo`, `defenderInfo`, `attackerRankRaise`,
// `attackerRankResult`, `defenderRankResult`, `isFirstRank`, `reward`, `from`, `themeId`}.
class ClubArenaResultMediator : public BattleResultMediator {
 protected:
  BattleReport makeContent(const Value& data) override;

 private:
  Inject<DevelopSystem> _developSystem{this};
};
