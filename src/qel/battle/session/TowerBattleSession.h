#pragma once

#include "qel/battle/session/DualPlayerBattleSession.h"

// The player's team against the enemy of a tower floor, which is another player's team, by the rules of a tower phase.
class TowerBattleSession : public DualPlayerBattleSession {
 public:
  // `stageId` is the phase. Throws if "TowerPhase" has no such record.
  TowerBattleSession(const std::string& stageId, Value player1, Value player2, uint64_t logicSeed, uint64_t aiSeed);
  // `battle` is {`stageId`, `player1`, `player2`, `logicSeed`, `dataSeed`}.
  static Ref<TowerBattleSession> fromBattleData(const Value& battle);

  // Returns the operations from which the server fights the battle again. The summary's `opData` doesn't have them.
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
