#pragma once

#include "qel/battle/session/TeamsBattleSession.h"

// Two players' teams by the rules of the peak battle. The server fights the battle, and the game replays its records.
class PeakBattleSession : public TeamsBattleSession {
 public:
  PeakBattleSession(Value playerA, Value playerB, uint64_t logicSeed, uint64_t aiSeed);

 protected:
  Value generateResultSummary() override;
};
