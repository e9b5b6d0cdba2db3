#pragma once

#include <memory>
#include <optional>

#include "qel/battle/core/BaseBattleLogic.h"
#include "qel/battle/core/BattleEventDispatcher.h"
#include "qel/battle/core/BattleSkillSystem.h"
#include "qel/battle/core/BattleStatist.h"
#include "qel/battle/core/BuffSystem.h"
#include "qel/battle/core/ComboSkillScheduler.h"
#include "qel/battle/core/FormationSystem.h"
#include "qel/battle/core/HealthSystem.h"
#include "qel/battle/core/RageSystem.h"
#include "qel/battle/core/SingleSkillScheduler.h"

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
  bool finish(BattleResult result, const std::string& reason);
  const FinishRecord* getBattleResult() const { return _result ? &*_result : nullptr; }

  BattlePlayer& getPlayer(Side side) const { return side == kBattleSideA ? *_playerA : *_playerB; }
  BattlePlayer& getPlayerA() const { return *_playerA; }
  BattlePlayer& getPlayerB() const { return *_playerB; }
  BattleEventDispatcher& getEventCenter() { return _eventCenter; }
  BattleState getCurrentState() const { return _state; }

  // Battle time without the pauses.
  int64_t getLogicTime() const { return _logicTime; }
  bool isTimingPaused() const { return _isTimingPaused; }
  void startTiming();
  void pauseTiming();

  // The player whose combo runs, or null.
  BattlePlayer* getComboingPlayer() const { return _combo ? &_combo->getActivePlayer() : nullptr; }
  ComboSkillScheduler* getCombo() const { return _combo.get(); }
  SingleSkillScheduler& getSingleSkillScheduler() { return _singleSkills; }
  void offsetComboHurtRate(double rate);

  // After an action that counts.
  void afterActiveAction(BattleFighter& actor, SkillKind kind);
  void checkPlayersTeamChanging();

 protected:
  // What a mode does in a step, after buffs and skills.
  virtual void stepStateMachine(int dt) = 0;
  virtual bool checkIsTimedOut() const { return false; }
  void switchToState(BattleState state);

  void startSubModules();
  ComboSkillScheduler& startComboForPlayer(BattlePlayer& player);
  void finishCurrentCombo();
  // Both modes end their rounds with it.
  void endRound();

  std::unique_ptr<BattlePlayer> _playerA, _playerB;

 private:
  void updateLogic(int dt);
  void postUpdate();
  void setupEventListeners();
  void setupBattleEnvironments();
  void onFightersSpawned(BattleEvent, const BattleEventArgs& args);
  void onFightersWillDie(BattleEvent, const BattleEventArgs& args);
  void onFightersDied(BattleEvent, const BattleEventArgs& args);
  void onFightersWillLeave(BattleEvent, const BattleEventArgs& args);
  void onFightersLeft(BattleEvent, const BattleEventArgs& args);
  void onFightersRevived(BattleEvent, const BattleEventArgs& args);
  void onWillUseSkillCard(BattleEvent, const BattleEventArgs& args);
  void onWillExecUniqueSkill(BattleEvent, const BattleEventArgs& args);

  BattleEventDispatcher _eventCenter;
  HealthSystem _healthSystem;
  RageSystem _rageSystem;
  BuffSystem _buffSystem;
  FormationSystem _formationSystem;
  BattleSkillSystem _skillSystem;
  SingleSkillScheduler _singleSkills;
  std::unique_ptr<ComboSkillScheduler> _combo;

  struct Environment;
  std::vector<EnvironmentData> _environmentData;
  std::vector<std::unique_ptr<Environment>> _environments;

  BattleState _state = BattleState::kNone;
  std::optional<FinishRecord> _result;
  bool _isStarted = false, _isTimingPaused = true, _isJustFinished = false;
  int64_t _logicTime = 0;
  int _rageGrowth = 0;  // ms since rage last grew by itself
  SmallList<BattleFighter*, 12> _entering, _died;
};
