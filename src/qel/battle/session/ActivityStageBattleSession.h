#pragma once

#include "qel/battle/session/StageBattleSession.h"

// A battle at one difficulty of an event's stage. The enemies grow with the player's heroes and with the conditions
// that the player has chosen.
class ActivityStageBattleSession : public StageBattleSession {
 public:
  // `pointInfo`: {`pointId`, `diffId`, `combatMean`, `condition`: a list of {`id` in "StageActivityCondition"}}
  ActivityStageBattleSession(const Value& pointInfo, const Value& playerData, const Value& logicSeed,
                             const Value& dataSeed);

  // Takes a list of {`id`, `type`, `choose`} and returns the conditions that the player has chosen and that change the
  // battle.
  static Value keepChosen(const Value& conditions);
};
