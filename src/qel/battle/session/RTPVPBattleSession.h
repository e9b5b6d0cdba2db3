#pragma once

#include "qel/battle/session/TeamsBattleSession.h"

// A battle in real time between two people, or between one and a computer player of the battle server. Both clients and
// that server make it from the same match data: {`players` [battle data of side A, of side B], `logicSeed`,
// `battleConfig`, `fieldCapacity`, `environments`}.
class RTPVPBattleSession : public TeamsBattleSession {
 public:
  explicit RTPVPBattleSession(const Value& matchData);

 protected:
  // The session plays neither side automatically. The server's computer players send operations, like people.
  Strategy buildAutoStrategy(BattlePlayer&) override { return {}; }
};
