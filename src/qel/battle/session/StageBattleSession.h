#pragma once

#include "qel/battle/session/DualPlayerBattleSession.h"

class HumanPlayerBuilder;
class RobotFighterBuilder;
class RobotPlayerBuilder;

// The player's team against the enemies of a stage point.
class StageBattleSession : public DualPlayerBattleSession {
 public:
  // `playerData` is the player's battle data. `dataSeed` decides what the enemy armies and
  // the automatic players leave to chance.
  // The point's record stands in "StagePoint" or a table of that layout.
  StageBattleSession(const std::string& pointId, Value playerData, uint64_t logicSeed, uint64_t dataSeed,
                     const std::string& table = "StagePoint");
  // For a point that stands in no table as it is fought: {`point`: a record of that layout, `playerData`, `logicSeed`,
  // `dataSeed`}.
  explicit StageBattleSession(const Value& battle);

  const Value& getStageConfig() const { return _stageConfig; }

 protected:
  BattleSetup buildBattle() override;
  Strategy buildAutoStrategy(BattlePlayer& player) override;
  Value generateResultSummary() override;

  // For modes whose enemies are stronger or weaker than their records.
  virtual std::unique_ptr<RobotFighterBuilder> createRobotFighterBuilder() const;

  // What a mode's session may say otherwise.
  std::string _battleType = "Stage", _armySource = "StageArmy", _playerIdPrefix = "a";
  bool _isEnemyHealthScored = false;

 private:
  void configure();

  Value _stageConfig, _playerData;
  uint64_t _logicRandomSeed, _robotRandomSeed;
};
