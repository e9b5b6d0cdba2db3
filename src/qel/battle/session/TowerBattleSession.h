#pragma once

#include "qel/battle/session/DualPlayerBattleSession.h"

// The player's team against a floor's enemy, who is another player's team, by the rules of a tower phase.
class TowerBattleSession : public DualPlayerBattleSession {
 public:
  // Throws for a phase that "TowerPhase" lacks.
  TowerBattleSession(const std::string& stageId, Value player1, Value player2, uint64_t logicSeed, uint64_t aiSeed);
  // {`stageId`, `player1`, `player2`, `logicSeed`, `dataSeed`}
  static Ref<TowerBattleSession> fromBattleData(const Value& battle);

  // What the server fights it again from; the summary's `opData` doesn't hold them.
  Value dumpInputs() const;

 protected:
  BattleSetup buildBattle() override;
  Strategy buildAutoStrategy(BattlePlayer& player) override;
  Value generateResultSummary() override;

 private:
  static BattleConfig makeBattleConfig(const Value& towerConfig);

  Value _towerConfig, _player1, _player2;
  uint64_t _logicRandomSeed, _aiSeed;
};
