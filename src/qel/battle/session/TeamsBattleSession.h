#pragma once

#include "qel/battle/session/DualPlayerBattleSession.h"

// A battle between the teams of two players. Unless a subclass says otherwise, both are played automatically, so that
// the same seeds always give the same battle.
class TeamsBattleSession : public DualPlayerBattleSession {
 public:
  struct Match {
    std::string battleConfigId;
    BattleStageInfo stage;
    Value player1, player2;  // battle data; the first player is side A
    Value aiRules;           // "BattleAI" ids for both sides; "AI_Player" if empty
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
