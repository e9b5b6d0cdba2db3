#pragma once

#include <memory>
#include <optional>

#include "qel/battle/core/attributes/HealthSystem.h"
#include "qel/battle/core/attributes/RageSystem.h"
#include "qel/battle/core/buffs/BuffSystem.h"
#include "qel/battle/core/field/FormationSystem.h"
#include "qel/battle/core/logic/BaseBattleLogic.h"
#include "qel/battle/core/logic/BattleEventDispatcher.h"
#include "qel/battle/core/players/BattlePlayer.h"
#include "qel/battle/core/records/BattleStatist.h"
#include "qel/battle/core/skills/BattleSkillSystem.h"
#include "qel/battle/core/skills/ComboSkillScheduler.h"
#include "qel/battle/core/skills/SingleSkillScheduler.h"

enum class BattleState : uint8_t { kNone, kEnter, kIdle, kRegularAction, kCombo, kWave, kFinished };

// The battle that every mode shares: its clock, its combos and single skills, and how it answers to
// fighters that enter, die, leave and come back. A mode says when somebody may act.
class CommonBattleLogic : public BaseBattleLogic {
 public:
  static constexpr int kVersion = 256;

  CommonBattleLogic(const BattleSetup& setup, const SkillLibrary& library);
  ~CommonBattleLogic() override;

  // Before the first step.
  void setBattleRecorder(BattleRecorder* recorder) { _context.recorder.setRecorder(recorder); }
  void setBattleStatist(IBattleStatist* statist) { _context.statist = statist; }

  // One frame. Gives the result once the battle is over.
  const FinishRecord* step(int dt);
  // False when it is decided already.
  bool finish(BattleResult result, const char* reason);
  // Has the last word on who wins, however the battle ends.
  using ResultJudge = Callback<BattleResult(BattleResult result, std::string_view reason)>;
  void setResultJudge(ResultJudge judge) { _resultJudge = std::move(judge); }
  const FinishRecord* getBattleResult() const { return _result ? &*_result : nullptr; }

  BattlePlayer& getPlayer(Side side) { return side == kBattleSideA ? _playerA : _playerB; }
  BattlePlayer& getPlayerA() { return _playerA; }
  BattlePlayer& getPlayerB() { return _playerB; }
  BattleState getCurrentState() const { return _state; }

  // Battle time without the pauses.
  int64_t getLogicTime() const { return _logicTime; }
  bool isTimingPaused() const { return _isTimingPaused; }
  void startTiming();
  void pauseTiming();

  // Null while no combo runs.
  ComboSkillScheduler* getCombo() { return _combo ? &*_combo : nullptr; }
  const ComboSkillScheduler* getCombo() const { return _combo ? &*_combo : nullptr; }
  BattlePlayer* getComboingPlayer() const { return _combo ? &_combo->getActivePlayer() : nullptr; }
  void offsetComboHurtRate(double rate);
  // How much more damage the side deals in its combo.
  double getComboHurtRate(Side side) const {
    return _combo && _combo->getActivePlayer().getSide() == side ? _combo->getHurtRate() : 0;
  }
  SingleSkillScheduler& getSingleSkillScheduler() { return _singleSkills; }

  // The player's target: who stands there, or the nearest to it. Cell 0 is the present target's.
  BattleFighter* redefinePrimaryTargetForPlayer(BattlePlayer& player, int priorCellNo = 0);
  BattleFighter* selectPrimaryTargetForPlayer(const BattlePlayer& player, int priorCellNo = 0) const;
  BattleFighter* randomSelectPrimaryTargetForPlayer(const BattlePlayer& player);

  // Called after each skill of a task.
  void afterActiveAction(const BattleFighter& actor, SkillKind kind);
  void checkPlayersTeamChanging();

  // All that steers the battle, object by object: "battle", "left", "left.2" ...
  virtual void visitState(StateVisitor& visit) const;

 protected:
  // What the mode does in a step, after buffs and skills.
  virtual void stepStateMachine(int dt) = 0;
  virtual void onUnitsDied(std::span<BattleFighter* const> /*units*/, int /*revivingCount*/) {}
  virtual void onPlayerTeamChanged(BattlePlayer&) {}
  // The players take turns, so neither has to wait after a combo; cool-downs of substitutes count turns.
  virtual bool hasTurns() const { return false; }
  void switchToState(BattleState state);

  // The battle begins.
  void startSubModules();
  ComboSkillScheduler& startComboForPlayer(BattlePlayer& player);
  // Once nothing runs in it any more.
  void finishCurrentCombo();
  void endRound();

  BattlePlayer _playerA, _playerB;

 private:
  void updateLogic(int dt);
  void postUpdate();
  void setupEventListeners();
  void setupBattleEnvironments();
  void activateTrigger(SkillTrigger trigger, std::span<BattleFighter* const> units);

  void onFightersSpawned(BattleEvent, const BattleEventArgs& args);
  void onFightersWillDie(BattleEvent, const BattleEventArgs& args);
  void onFightersDied(BattleEvent, const BattleEventArgs& args);
  void onFightersWillLeave(BattleEvent, const BattleEventArgs& args);
  void onFightersLeft(BattleEvent, const BattleEventArgs& args);
  void onFightersRevived(BattleEvent, const BattleEventArgs& args);
  void onEntityHurt(BattleEvent, const BattleEventArgs& args);
  void onEntityCure(BattleEvent, const BattleEventArgs& args);
  void onWillUseSkillCard(BattleEvent, const BattleEventArgs& args);
  void onWillExecUniqueSkill(BattleEvent, const BattleEventArgs& args);

  BattleEventDispatcher _eventCenter;
  HealthSystem _healthSystem;
  RageSystem _rageSystem;
  BuffSystem _buffSystem;
  FormationSystem _formationSystem;
  BattleSkillSystem _skillSystem;
  SingleSkillScheduler _singleSkills;
  std::optional<ComboSkillScheduler> _combo;

  struct Environment;
  const std::vector<EnvironmentData> _environmentData;
  std::vector<std::unique_ptr<Environment>> _environments;

  BattleState _state = BattleState::kNone;
  std::optional<FinishRecord> _result;
  ResultJudge _resultJudge;
  bool _isStarted = false, _isTimingPaused = true, _isFinishTold = false;
  int64_t _logicTime = 0;
  int _rageGrowth = 0;  // ms since rage last grew by itself
  SmallList<BattleFighter*, 12> _entered, _died;
};
