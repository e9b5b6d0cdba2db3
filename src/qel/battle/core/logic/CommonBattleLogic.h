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

// What all modes of battle share: the clock, combos and single skills, and what happens when fighters enter, die, leave
// and come back. Each mode has a subclass that decides who may act when.
class CommonBattleLogic : public BaseBattleLogic {
 public:
  static constexpr int kVersion = 256;

  CommonBattleLogic(const BattleSetup& setup, const SkillLibrary& library);
  ~CommonBattleLogic() override;

  // Call both before the first step.
  void setBattleRecorder(BattleRecorder* recorder) { _context.recorder.setRecorder(recorder); }
  void setBattleStatist(IBattleStatist* statist) { _context.statist = statist; }

  // Runs one frame. Returns the result once the battle is over, and null before.
  const FinishRecord* step(int dt);
  // Ends the battle. Returns false if it has ended already.
  bool finish(BattleResult result, const char* reason);
  // Decides who has won, however the battle ends. Gets the result and the reason of the battle's own rules.
  using ResultJudge = Callback<BattleResult(BattleResult result, std::string_view reason)>;
  void setResultJudge(ResultJudge judge) { _resultJudge = std::move(judge); }
  const FinishRecord* getBattleResult() const { return _result ? &*_result : nullptr; }

  BattlePlayer& getPlayer(Side side) { return side == kBattleSideA ? _playerA : _playerB; }
  BattlePlayer& getPlayerA() { return _playerA; }
  BattlePlayer& getPlayerB() { return _playerB; }
  BattleState getCurrentState() const { return _state; }

  // Returns the logic time in ms: the battle time without the time in which nobody acted in a turn-based battle.
  int64_t getLogicTime() const { return _logicTime; }
  bool isTimingPaused() const { return _isTimingPaused; }
  void startTiming();
  void pauseTiming();

  // Return null while no combo runs.
  ComboSkillScheduler* getCombo() { return _combo ? &*_combo : nullptr; }
  const ComboSkillScheduler* getCombo() const { return _combo ? &*_combo : nullptr; }
  BattlePlayer* getComboingPlayer() const { return _combo ? &_combo->getActivePlayer() : nullptr; }
  void offsetComboHurtRate(double rate);
  // Returns how much more damage the side deals in its combo: 0.15 is 15 %. 0 if the side has no combo now.
  double getComboHurtRate(Side side) const {
    return _combo && _combo->getActivePlayer().getSide() == side ? _combo->getHurtRate() : 0;
  }
  SingleSkillScheduler& getSingleSkillScheduler() { return _singleSkills; }

  // Sets and returns the player's target: the rival on that cell, or else the nearest one. Cell 0 stands for the cell
  // of the present target. Null if there is nobody left to hit.
  BattleFighter* redefinePrimaryTargetForPlayer(BattlePlayer& player, int priorCellNo = 0);
  // Like `redefinePrimaryTargetForPlayer`, but doesn't set the target. If nobody is left in the cell's row, the cell of
  // the present target is used instead.
  BattleFighter* selectPrimaryTargetForPlayer(const BattlePlayer& player, int priorCellNo = 0) const;
  BattleFighter* randomSelectPrimaryTargetForPlayer(const BattlePlayer& player);

  // Called after each regular attack, card, unique skill and debut of a fighter. Buffs count these.
  void afterActiveAction(const BattleFighter& actor, SkillKind kind);
  // Deals new cards to the players whose teams have changed since the last call.
  void checkPlayersTeamChanging();

  // Visits all that steers the battle, object by object: "battle", "left", "left.2" ...
  virtual void visitState(StateVisitor& visit) const;

 protected:
  // Called in each frame, after buffs and skills. Decides what happens next in this mode.
  virtual void stepStateMachine(int dt) = 0;
  virtual void onUnitsDied(std::span<BattleFighter* const> /*units*/, int /*revivingCount*/) {}
  virtual void onPlayerTeamChanged(BattlePlayer&) {}
  // True if the players take turns. Then nobody has to wait after a combo, and cool-downs of substitutes count turns.
  virtual bool hasTurns() const { return false; }
  void switchToState(BattleState state);

  // Called when the battle begins. Starts the clock and the environments.
  void startSubModules();
  ComboSkillScheduler& startComboForPlayer(BattlePlayer& player);
  // Called when all skills of the combo have ended.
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
