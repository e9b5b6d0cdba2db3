#pragma once

#include "qel/battle/core/logic/BattleReferee.h"
#include "qel/battle/core/logic/CommonBattleLogic.h"

// Two players fight until one has nobody left: the waves, the players' operations, the end.
class DualPlayerLogic : public CommonBattleLogic {
 public:
  DualPlayerLogic(const BattleSetup& setup, const SkillLibrary& library);

  void visitState(StateVisitor& visit) const override;

 protected:
  void stepStateMachine(int dt) override;
  // When the fight is open and no wave is on its way.
  virtual void stepFight() = 0;
  // Whether the player may begin something now; "" when it may.
  virtual Name checkTurn(const BattlePlayer& player) const = 0;
  // The time is up.
  virtual void onTimedOut();

  // Of the time limit, in ms.
  virtual int64_t getSpentTime() const { return getLogicTime(); }
  bool isTimedOut() const { return _timeLimitMs > 0 && getSpentTime() >= _timeLimitMs; }
  // Whether a substitute could enter now, on some cell.
  bool canSpawnSubstitute(const BattlePlayer& player) const;

  void onUnitsDied(std::span<BattleFighter* const> units, int revivingCount) override;
  void onPlayerTeamChanged(BattlePlayer& player) override;

  // Operations.
  Name checkUseCard(BattlePlayer& player, const OperationArgs& args) const;
  void useCard(BattlePlayer& player, const OperationArgs& args);
  Name checkExertUnique(BattlePlayer& player, const OperationArgs& args) const;
  void exertUnique(BattlePlayer& player, const OperationArgs& args);
  Name checkSwitchTarget(BattlePlayer& player, const OperationArgs& args) const;
  void switchTarget(BattlePlayer& player, const OperationArgs& args);
  Name checkRefreshCards(BattlePlayer& player, const OperationArgs& args) const;
  void refreshCards(BattlePlayer& player, const OperationArgs& args);
  Name checkSpawnUnit(BattlePlayer& player, const OperationArgs& args) const;
  void spawnUnit(BattlePlayer& player, const OperationArgs& args);
  Name checkBreakCombo(BattlePlayer& player, const OperationArgs& args) const;
  void breakCombo(BattlePlayer& player, const OperationArgs& args);
  void switchAuto(BattlePlayer& player, const OperationArgs& args);
  Name checkResetEnergy(BattlePlayer& player, const OperationArgs& args) const;
  void resetEnergy(BattlePlayer& player, const OperationArgs& args);
  void leave(BattlePlayer& player, const OperationArgs& args);

  // A task begins or continues the player's combo.
  Name checkComboTask(const SkillTask& task) const;
  void addComboTask(const SkillTask& task);
  // The player's fighter that the operation names; null when it isn't on the field.
  static BattleFighter* actorOf(const BattlePlayer& player, const OperationArgs& args);

 private:
  void begin();
  void stepWaves();
  bool endWhenBeaten();
  void spawnWave(BattlePlayer& player);

  int64_t _timeLimitMs;
  std::optional<BattleReferee> _referee;
  // Waves on their way, by side, and when they have entered; -1: none.
  int64_t _waveEntersAt[2] = {-1, -1};
  int64_t _fightOpensAt = -1;
  bool _isFightOpen = false;
};
