#pragma once

#include "qel/battle/core/ai/OperatingStrategy.h"
#include "qel/battle/core/logic/BattleEvent.h"

// Plays a side of a turn-based battle. In its own turn it fields substitutes, plays cards and regular attacks, and uses
// unique skills before or after them.
class FSMStrategy : public OperatingStrategy {
 public:
  enum class State {
    AIUnAvailState,  // waits for the side's next turn
    AIStartState,
    AIMyturnState,
    AICheckAction,
    AISummonSubstituteState,
    AIExertSkillsState,
    AIExertUniqueStartState,
    AIExertUniqueEndedState,
    // Each of these waits for a while, and then goes back to the state from which it was entered.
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
  // Called when automatic play is switched on or off.
  void onAutoClick(bool isAuto);
  bool isAuto() const { return _isAuto; }
  State getState() const { return _state; }

 private:
  void onNewTurn(BattleEvent, const BattleEventArgs& args);
  void checkCanMove(BattleEvent, const BattleEventArgs& args);

  // Goes to the state to which the message leads. Does nothing if the message means nothing in the present state.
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
  bool _hasFiredFirst = false;  // whether this turn has come to the unique skills that precede the cards
};
