#pragma once

#include "qel/battle/session/TeamsBattleSession.h"

// A battle between two people in real time. Both clients and the battle server make it from the same match data:
// {`players` [battle data of side A, of side B], `logicSeed`, `battleConfig`, `fieldCapacity`, `environments`}.
class RTPVPBattleSession : public TeamsBattleSession {
 public:
  explicit RTPVPBattleSession(const Value& matchData);

 protected:
  // Neither side is played automatically.
  Strategy buildAutoStrategy(BattlePlayer&) override { return {}; }
};
