#pragma once

#include "qel/battle/core/logic/BattleReferee.h"
#include "qel/battle/core/logic/CommonBattleLogic.h"

// A battle of two players, which ends when one of them has nobody left. Brings in the waves, carries out the players'
// operations, and finds the winner.
class DualPlayerLogic : public CommonBattleLogic {
 public:
  DualPlayerLogic(const BattleSetup& setup, const SkillLibrary& library);

  void visitState(StateVisitor& visit) const override;

 protected:
  void stepStateMachine(int dt) override;
  // Called in each frame while the fight is open and no wave is on its way.
  virtual void stepFight() = 0;
  // Returns "" if this mode lets the player begin a combo or field a substitute now, otherwise the reason why not.
  // Cool-downs are tested elsewhere.
  virtual Name checkTurn(const BattlePlayer& player) const = 0;
  // Called when the time is up. Ends the battle.
  virtual void onTimedOut();

  // Returns how much of the time limit has passed, in ms.
  virtual int64_t getSpentTime() const { return getLogicTime(); }
  bool isTimedOut() const { return _timeLimitMs > 0 && getSpentTime() >= _timeLimitMs; }
  // True if the player has a substitute who can enter, and a free cell for them. Doesn't test whose turn it is.
  bool canSpawnSubstitute(const BattlePlayer& player) const;

  void onUnitsDied(std::span<BattleFighter* const> units, int revivingCount) override;
  void onPlayerTeamChanged(BattlePlayer& player) override;

  // The players' operations and their checks, see `BaseBattleLogic`.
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

  // Returns "" if the task can begin or continue its player's combo now, otherwise the reason why not.
  Name checkComboTask(const SkillTask& task) const;
  void addComboTask(const SkillTask& task);
  // Returns the player's fighter that the operation names, or null if it isn't on the field.
  static BattleFighter* actorOf(const BattlePlayer& player, const OperationArgs& args);

 private:
  void begin();
  void stepWaves();
  bool endWhenBeaten();
  void spawnWave(BattlePlayer& player);

  int64_t _timeLimitMs;
  std::optional<BattleReferee> _referee;
  // For each side, the logic time at which its next wave has entered; -1 if none is on its way.
  int64_t _waveEntersAt[2] = {-1, -1};
  int64_t _fightOpensAt = -1;
  bool _isFightOpen = false;
};
