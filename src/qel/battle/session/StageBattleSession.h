#pragma once

#include "qel/battle/session/DualPlayerBattleSession.h"

class HumanPlayerBuilder;
class RobotFighterBuilder;
class RobotPlayerBuilder;

// The player's team against the enemies of a stage point.
class StageBattleSession : public DualPlayerBattleSession {
 public:
  // `playerData` is the player's battle data. `dataSeed` is for what the enemy armies and the automatic players leave
  // to chance. `table` has the point's record, in the layout of "StagePoint".
  StageBattleSession(const std::string& pointId, Value playerData, uint64_t logicSeed, uint64_t dataSeed,
                     const std::string& table = "StagePoint");
  // For points whose record is put together for the battle. `battle` is {`point`: a record in the layout of
  // "StagePoint", `playerData`, `logicSeed`, `dataSeed`}.
  explicit StageBattleSession(const Value& battle);

  const Value& getStageConfig() const { return _stageConfig; }

 protected:
  BattleSetup buildBattle() override;
  Strategy buildAutoStrategy(BattlePlayer& player) override;
  Value generateResultSummary() override;

  // Override it if the mode's enemies are stronger or weaker than their records say.
  virtual std::unique_ptr<RobotFighterBuilder> createRobotFighterBuilder() const;

  // What a subclass may set in its constructor.
  std::string _battleType = "Stage", _armySource = "StageArmy", _playerIdPrefix = "a";
  bool _isEnemyHealthScored = false;

 private:
  void configure();

  Value _stageConfig, _playerData;
  uint64_t _logicRandomSeed, _robotRandomSeed;
};
