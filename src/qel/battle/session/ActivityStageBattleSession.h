#pragma once

#include "qel/battle/session/StageBattleSession.h"

// A difficulty of an event's stage. Its enemies grow with the player's heroes, and with the conditions that he chose.
class ActivityStageBattleSession : public StageBattleSession {
 public:
  // `pointInfo`: {`pointId`, `diffId`, `combatMean`, `condition`: a list of {`id` in "StageActivityCondition"}}
  ActivityStageBattleSession(const Value& pointInfo, const Value& playerData, const Value& logicSeed,
                             const Value& dataSeed);

  // Of a list of {`id`, `type`, `choose`}, those that change the battle.
  static Value keepChosen(const Value& conditions);
};
