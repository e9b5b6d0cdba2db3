#pragma once

#include "qel/battle/session/TeamsBattleSession.h"

// A match of the tournament: one hero a side in a preliminary, three in a final. Each hero is a wave of his own, and
// the survivor meets the next one as he is. The server fights it; the game replays its records.
class ZyvBattleSession : public TeamsBattleSession {
 public:
  ZyvBattleSession(Value attacker, Value defender, bool isPreContest, uint64_t logicSeed, uint64_t aiSeed);
};
