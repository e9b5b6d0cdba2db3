#pragma once

#include "qel/battle/session/DualPlayerBattleSession.h"

// The teams of two players against each other. Strategies play both sides, as in battles that nobody
// has to watch; with one seed for both, the same battle comes out each time.
class TeamsBattleSession : public DualPlayerBattleSession {
 public:
  struct Match {
    std::string battleConfigId;
    BattleStageInfo stage;
    Value player1, player2;  // battle data; side A is the first
    Value aiRules;           // "BattleAI" ids; a player's own when there are none
    uint64_t logicSeed = 0, aiSeed = 0;
  };
  explicit TeamsBattleSession(Match match);

 protected:
  BattleSetup buildBattle() override;
  Strategy buildAutoStrategy(BattlePlayer& player) override;
  Value generateResultSummary() override;

 private:
  Match _match;
  std::shared_ptr<Random> _aiRandom;
};
