/*
 * Plays turns with a state machine driven by messages. Each step outside a wait turns the present
 * state into one message, and `changeState` looks up in the transition table where it leads. A
 * turn runs from AIMyturnState to AICheckAction, which picks substitutes, early unique skills or
 * cards. After the cards come the late unique skills, and then AIUnAvailState until the next turn.
 * Battle events and the auto switch send messages too, so a state can be left between two steps.
 */
#include "qel/battle/core/ai/FSMStrategy.h"

#include "qel/battle/core/field/BattleFighter.h"
#include "qel/battle/core/logic/BattleEventDispatcher.h"
#include "qel/battle/core/modes/TurnBasedLogic.h"

namespace {

using enum FSMStrategy::State;
using enum FSMStrategy::AIStateMSG;

struct Transition {
  FSMStrategy::State from;
  FSMStrategy::AIStateMSG message;
  FSMStrategy::State to;
};
// A pair of state and message without a row here is ignored, and some code relies on that.
// AIStartState, for example, has no row for NOT_MATCH or COMBO_CD, so it stays put through the
// opponent's turn and goes on with MATCH in its own. A new state needs a COMBO_CD row if the end
// of the turn is to stop it.
constexpr Transition kTransitions[] = {
    {AIUnAvailState, MYTURN, AIMyturnState},
    {AIStartState, MATCH, AICheckAction},
    {AIStartState, SKILL, AIExertSkillsState},
    {AIStartState, UNIQUE_START, AIExertUniqueStartState},
    {AIMyturnState, AI_START, AIStartState},
    {AIMyturnState, MATCH, AICheckAction},
    {AIMyturnState, NOT_MATCH, AIUnAvailState},
    {AIMyturnState, COMBO_CD, AIUnAvailState},
    {AICheckAction, AI_START, AIStartState},
    {AICheckAction, SPAWN, AISummonSubstituteState},
    {AICheckAction, SKILL, AIExertSkillsState},
    {AICheckAction, UNIQUE_START, AIExertUniqueStartState},
    {AICheckAction, UNIQUE_ENDED, AIExertUniqueEndedState},
    {AICheckAction, COMBO_CD, AIUnAvailState},
    {AISummonSubstituteState, AI_START, AIStartState},
    {AISummonSubstituteState, DELAY_START, AISpawnDelayState},
    {AISummonSubstituteState, SKILL, AIExertSkillsState},
    {AISummonSubstituteState, UNIQUE_START, AIExertUniqueStartState},
    {AISummonSubstituteState, CHECK_SKILL, AICheckAction},
    {AISummonSubstituteState, COMBO_CD, AIUnAvailState},
    {AISummonSubstituteState, MYTURN, AIMyturnState},
    {AIExertSkillsState, AI_START, AIStartState},
    {AIExertSkillsState, DELAY_START, AISkillDelayState},
    {AIExertSkillsState, UNIQUE_ENDED, AIExertUniqueEndedState},
    {AIExertSkillsState, CHECK_UNIQUE, AICheckAction},
    {AIExertSkillsState, CHECK_SKILL, AICheckAction},
    {AIExertSkillsState, COMBO_CD, AIUnAvailState},
    {AIExertUniqueEndedState, AI_START, AIStartState},
    {AIExertUniqueEndedState, DELAY_START, AIUniqueEndedDelayState},
    {AIExertUniqueEndedState, COMBO_CD, AIUnAvailState},
    {AIExertUniqueStartState, AI_START, AIStartState},
    {AIExertUniqueStartState, SPAWN, AISummonSubstituteState},
    {AIExertUniqueStartState, SKILL, AIExertSkillsState},
    {AIExertUniqueStartState, DELAY_START, AIUniqueStartDelayState},
    {AIExertUniqueStartState, COMBO_CD, AIUnAvailState},
    {AISpawnDelayState, AI_START, AIStartState},
    {AISpawnDelayState, DELAY_END, AISummonSubstituteState},
    {AISpawnDelayState, CMD, AISummonSubstituteState},
    {AISpawnDelayState, COMBO_CD, AIUnAvailState},
    {AISkillDelayState, AI_START, AIStartState},
    {AISkillDelayState, DELAY_END, AIExertSkillsState},
    {AISkillDelayState, UNIQUE_ENDED, AIExertUniqueEndedState},
    {AISkillDelayState, CMD, AIExertSkillsState},
    {AISkillDelayState, COMBO_CD, AIUnAvailState},
    {AIUniqueEndedDelayState, AI_START, AIStartState},
    {AIUniqueEndedDelayState, DELAY_END, AIExertUniqueEndedState},
    {AIUniqueEndedDelayState, CMD, AIExertUniqueEndedState},
    {AIUniqueEndedDelayState, COMBO_CD, AIUnAvailState},
    {AIUniqueStartDelayState, AI_START, AIStartState},
    {AIUniqueStartDelayState, DELAY_END, AIExertUniqueStartState},
    {AIUniqueStartDelayState, CMD, AIExertUniqueStartState},
    {AIUniqueStartDelayState, COMBO_CD, AIUnAvailState},
};

}  // namespace

FSMStrategy::FSMStrategy(BattlePlayer& player, AIConfig config, FighterRules rules, std::shared_ptr<Random> randomizer)
    : OperatingStrategy(player, std::move(randomizer)), _config(std::move(config)), _rules(std::move(rules)) {}

FSMStrategy::~FSMStrategy() = default;

void FSMStrategy::start(BattleContext& context) {
  // This sets the context and the battle logic, which both listeners use, so it comes before they
  // are registered.
  OperatingStrategy::start(context);
  context.eventCenter->addListener(BattleEvent::kNewTurn, BattleListener::of<&FSMStrategy::onNewTurn>(this));
  context.eventCenter->addListener(BattleEvent::kCheckCanMove, BattleListener::of<&FSMStrategy::checkCanMove>(this));
}

// False in a battle whose logic isn't turn-based, so that the strategy never gets past its turn
// check there.
bool FSMStrategy::isMyTurn() const {
  const auto* logic = dynamic_cast<const TurnBasedLogic*>(_battleLogic);
  return logic && logic->matchesPlayerTurn(_player);
}

void FSMStrategy::changeState(AIStateMSG message) {
  for (const Transition& transition : kTransitions) {
    if (transition.from != _state || transition.message != message) continue;
    _state = transition.to;
    // Without this return, the later rows would be tried against the new state, and one message
    // could lead through several states.
    return;
  }
}

// ---- events

void FSMStrategy::onNewTurn(BattleEvent, const BattleEventArgs&) {
  // Reset in the opponent's turns too, so each turn of this side can begin with unique skills
  // again.
  _hasFiredFirst = false;
  if (!isMyTurn()) return changeState(COMBO_CD);
  // Delays the first action of the turn. The state may change at once, but `step` does nothing
  // until this time has passed.
  rest(_config.interval);
  switch (_state) {
    case AIUnAvailState: return changeState(MYTURN);
    case AISkillDelayState:
    case AIUniqueEndedDelayState:
    case AIExertSkillsState:
    case AIExertUniqueStartState:
    case AIExertUniqueEndedState: return changeState(COMBO_CD);
    default: return;
  }
}

void FSMStrategy::checkCanMove(BattleEvent, const BattleEventArgs&) {
  // The order of the conditions matters: the cast is valid only because `isMyTurn` has found a
  // TurnBasedLogic.
  if (!isMyTurn() || static_cast<TurnBasedLogic*>(_battleLogic)->hasAvailableMovement(_player)) return;
  // The state changes before the event goes out, so a listener that starts a new turn at once
  // finds the strategy ready for MYTURN.
  changeState(COMBO_CD);
  _context->eventCenter->dispatchEvent(BattleEvent::kNoAvailableMovement);
}

void FSMStrategy::setIsEnabled(bool isEnabled) {
  OperatingStrategy::setIsEnabled(isEnabled);
  onAutoClick(isEnabled);
}

// Switching off only clears the flag and leaves the state as it is. Switching on in the side's own
// turn restarts the decision: AI_START has no row in AIUnAvailState, so MYTURN is sent there. From
// AISkillDelayState, for example, it goes to AIStartState, and the next steps lead through MATCH
// to AICheckAction.
void FSMStrategy::onAutoClick(bool isAuto) {
  _isAuto = isAuto;
  if (!isAuto || !isMyTurn()) return;
  changeState(_state == AIUnAvailState || _state == AISummonSubstituteState ? MYTURN : AI_START);
}

// ---- actions

void FSMStrategy::step(int) {
  if (_state == AIUnAvailState || isWaiting()) return;
  switch (_state) {
    case AIMyturnState:
    case AIStartState: return changeState(isMyTurn() ? MATCH : NOT_MATCH);
    case AICheckAction: return changeState(chooseAction());
    // After the delay this state is entered again, so substitutes are fielded one by one until no
    // spawn is found. Then CHECK_SKILL leads back to AICheckAction.
    case AISummonSubstituteState: return changeState(spawnSubstitute() ? DELAY_START : CHECK_SKILL);
    case AIExertSkillsState: return exertSkills();
    case AIExertUniqueStartState: return exertUniques(SKILL);
    case AIExertUniqueEndedState: return exertUniques(COMBO_CD);
    // Only the delay states get here. They have no timer of their own: the check of `isWaiting`
    // above has held them until the answer came and the time was over.
    default: return changeState(DELAY_END);
  }
}

// Substitutes come first, but not during a combo. The early unique skills get one chance per turn:
// the flag is set on the way in, even if none turns out to be ready, or AICheckAction could lead
// there again.
FSMStrategy::AIStateMSG FSMStrategy::chooseAction() {
  if (_config.hasAction("SPAWN") && !isComboing() && canSpawnSubstitute()) return SPAWN;
  if (_config.hasAction("UNIQUE_START") && !_hasFiredFirst) {
    _hasFiredFirst = true;
    return UNIQUE_START;
  }
  return SKILL;
}

// Performs one action per visit. DELAY_START leads to AISkillDelayState and from there back here,
// until neither a card nor a regular attack is possible. UNIQUE_ENDED then moves on to the late
// unique skills.
void FSMStrategy::exertSkills() {
  // A series of cards begins only with enough energy. Regular attacks cost nothing.
  const bool canPay = isComboing() || _player.energyIsEnough(_config.energyCost);
  std::optional<CardChoice> choice;
  // Within a combo the configured reserve no longer counts, but `chooseCardByRank` still checks
  // each card by itself.
  if (canPay) choice = chooseCardByRank(_rules, _config.skillOrder);
  if (choice) {
    switchTarget();
    exertSkillCard(*choice);
  } else if (BattleFighter* fighter = chooseRegularAction()) {
    switchTarget();
    sendOperation("RegularAction",
                  {.actor = fighter->getName(), .grade = isComboing() ? calcComboGrade(*fighter) : ComboGrade::kNone},
                  fighter->getActiveSkillAction(kRegularSkill));
  } else {
    return changeState(UNIQUE_ENDED);
  }
  changeState(DELAY_START);
}

// Serves both phases of unique skills; `whenDone` tells which one it is and is also the message
// sent when no skill is left. SKILL goes on to the cards, COMBO_CD ends the turn.
void FSMStrategy::exertUniques(AIStateMSG whenDone) {
  std::optional<UniqueChoice> choice;
  // Only the late phase needs the check here, since `chooseAction` has already made it for
  // UNIQUE_START.
  if (whenDone == SKILL || _config.hasAction("UNIQUE_ENDED")) choice = chooseUniqueByRank(_rules, _config.uniqueOrder);
  if (!choice) return changeState(whenDone);
  switchTarget();
  exertUnique(*choice);
  changeState(DELAY_START);
}

// Must precede the operation it is meant for. With kRandomOnStart, every action outside a combo
// counts as a start.
void FSMStrategy::switchTarget() {
  if (_config.targetMode == AIConfig::kRandomPerAction ||
      (_config.targetMode == AIConfig::kRandomOnStart && !isComboing()))
    switchTargetByChance();
}

// Leaves the decision to the battle logic and returns the first fighter in cell order that may
// attack, or null if none may.
BattleFighter* FSMStrategy::chooseRegularAction() const {
  for (BattleFighter& fighter : _player.getFightersInCellsOrder())
    if (_battleLogic->isPlayerOperationEnabled(_player.getName(), "RegularAction", {.actor = fighter.getName()}))
      return &fighter;
  return nullptr;
}
