#pragma once

#include "qel/battle/core/ai/OperatingStrategy.h"
#include "qel/battle/core/logic/BattleEvent.h"

// Plays a side of a turn-based battle: in its own turn it fields substitutes, plays cards and regular
// attacks and fires unique skills, before or after them.
class FSMStrategy : public OperatingStrategy {
 public:
  enum class State {
    AIUnAvailState,  // not its turn
    AIStartState,
    AIMyturnState,
    AICheckAction,
    AISummonSubstituteState,
    AIExertSkillsState,
    AIExertUniqueStartState,
    AIExertUniqueEndedState,
    // Each waits and goes back to the state of its name.
    AISpawnDelayState,
    AISkillDelayState,
    AIUniqueStartDelayState,
    AIUniqueEndedDelayState,
  };
  enum class AIStateMSG {
    MYTURN,
    AI_START,
    MATCH,
    NOT_MATCH,
    SKILL,
    UNIQUE_START,
    UNIQUE_ENDED,
    SPAWN,
    DELAY_START,
    DELAY_END,
    CMD,
    CHECK_SKILL,
    CHECK_UNIQUE,
    COMBO_CD,
  };

  FSMStrategy(BattlePlayer& player, AIConfig config, FighterRules rules = {},
              std::shared_ptr<Random> randomizer = nullptr);
  ~FSMStrategy() override;

  void start(BattleContext& context) override;
  void step(int frameInterval) override;
  void setIsEnabled(bool isEnabled) override;
  // The player switched automatic play on or off.
  void onAutoClick(bool isAuto);
  bool isAuto() const { return _isAuto; }
  State getState() const { return _state; }

 private:
  void onNewTurn(BattleEvent, const BattleEventArgs& args);
  void checkCanMove(BattleEvent, const BattleEventArgs& args);

  // Does nothing when the state doesn't know the message.
  void changeState(AIStateMSG message);
  AIStateMSG chooseAction();
  void exertSkills();
  void exertUniques(AIStateMSG whenDone);
  bool isMyTurn() const;
  BattleFighter* chooseRegularAction() const;
  void switchTarget();

  AIConfig _config;
  FighterRules _rules;
  State _state = State::AIUnAvailState;
  bool _isAuto = false;
  bool _hasFiredFirst = false;  // the unique skills that begin a turn
};
