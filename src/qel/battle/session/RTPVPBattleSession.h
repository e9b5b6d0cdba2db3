#pragma once

#include "qel/battle/session/TeamsBattleSession.h"

// A battle between two people. Both clients and the battle server make it from the same match data:
// {players [battle data of side A, of side B], logicSeed, battleConfig, fieldCapacity, environments}.
class RTPVPBattleSession : public TeamsBattleSession {
 public:
  explicit RTPVPBattleSession(const Value& matchData);

 protected:
  // Nobody plays by himself.
  Strategy buildAutoStrategy(BattlePlayer&) override { return {}; }
};
