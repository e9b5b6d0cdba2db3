#pragma once

#include "qel/battle/session/TeamsBattleSession.h"

// A match of the tournament, with one hero on each side in a preliminary and three in a final. Each hero is a wave, and
// the survivor meets the next enemy with the health that is left. The server fights the battle, and the game replays
// its records.
class ZyvBattleSession : public TeamsBattleSession {
 public:
  ZyvBattleSession(Value attacker, Value defender, bool isPreContest, uint64_t logicSeed, uint64_t aiSeed);
};
