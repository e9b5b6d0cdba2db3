/*
 * Holds what the strategies share: finding spawns, ranking cards and unique skills, and sending
 * and timing operations. A strategy picks a choice, which goes through `sendOperation` to the
 * controller. The answer then sets the time of the next action, and `isWaiting` holds the strategy
 * back until then. `start` must come first, since the timing reads the clock of the context.
 */
#include "qel/battle/core/ai/OperatingStrategy.h"

#include <algorithm>

#include "qel/battle/core/field/BattleFighter.h"
#include "qel/battle/core/logic/CommonBattleLogic.h"
#include "qel/battle/core/players/BattlePlayerController.h"

namespace {

// How long a strategy waits after a rejected operation, in ms. By then, things may have changed.
constexpr int kRetryInterval = 500;

}  // namespace

OperatingStrategy::OperatingStrategy(BattlePlayer& player, std::shared_ptr<Random> randomizer)
    : _player(player), _randomizer(randomizer ? std::move(randomizer) : std::make_shared<Random>()) {}

// Fighters without rules get no entry, and `rankSkill` then draws their order by chance. If an id
// occurs more than once, the last rules read win, with candidates read after the waves.
OperatingStrategy::FighterRules OperatingStrategy::readFighterRules(const PlayerData& player) {
  FighterRules rules;
  auto add = [&rules](const FighterData& fighter) {
    if (!fighter.aiRules.empty()) rules[fighter.id] = readCardRules(fighter.aiRules);
  };
  for (const WaveData& wave : player.waves)
    for (const FormationEntry& entry : wave.formation) add(entry.fighter);
  for (const FighterData& fighter : player.candidates) add(fighter);
  return rules;
}

void OperatingStrategy::start(BattleContext& context) {
  _context = &context;
  _battleLogic = context.coreBattleLogic;
}

// A missing action or one of indefinite length counts as long as the combo timeout.
int OperatingStrategy::durationOf(const BattleSkillAction* action) const {
  const bool isTimed = action && action->getDuration() != BattleSkillAction::kIndefinite;
  return isTimed ? action->getDuration() : _context->constants.comboTimeout;
}

// A negative time counts back from the action's end, any other from its beginning. Without a time,
// it is 500 ms before the end: at 10000, an action of 2000 ms gives 11500, while a time of 800
// gives 10800. The cap limits how far a long interval can reach past the end. For an action
// shorter than 500 ms the default lies in the past, which means no wait.
int64_t OperatingStrategy::getNextSkillTime(const BattleSkillAction* action, std::optional<int> time) const {
  constexpr int kDefaultTime = -500;
  const int duration = durationOf(action);
  int next = time.value_or(kDefaultTime);
  if (next < 0) next += duration;
  return _context->currentTime + std::min(next, duration + NEXT_SKILL_DEADLINE);
}

// Draws a grade by the fighter's weights, which needn't add up to 100. With 10, 20, 30 and 40 for
// bad to perfect, a draw of 35 falls to 25, then 5, then -25, which gives kGreat. Weights that sum
// to less than 1 leave nothing to draw from and give kBad.
ComboGrade OperatingStrategy::calcComboGrade(const BattleFighter& fighter) {
  const Value& chances = fighter.getData().aiComboChance;
  constexpr ComboGrade kGrades[] = {ComboGrade::kBad, ComboGrade::kGood, ComboGrade::kGreat, ComboGrade::kPerfect};
  double sum = 0;
  for (ComboGrade grade : kGrades) sum += chances[nameOf(grade)].asNumber();
  if (sum < 1) return ComboGrade::kBad;
  double drawn = random(1, static_cast<int>(sum));
  for (ComboGrade grade : kGrades)
    if ((drawn -= chances[nameOf(grade)].asNumber()) <= 0) return grade;
  return ComboGrade::kBad;
}

// Waits for two things: the answer to the last operation, and the time that this answer or a rest
// has set.
bool OperatingStrategy::isWaiting() const { return _isAnswerDue || _context->currentTime < _nextTime; }

void OperatingStrategy::rest(int ms) { _nextTime = _context->currentTime + ms; }

bool OperatingStrategy::isComboing() const { return _battleLogic->getComboingPlayer() == &_player; }

bool OperatingStrategy::canBeginSeries() const {
  const BattleState state = _battleLogic->getCurrentState();
  return (state == BattleState::kIdle || state == BattleState::kRegularAction) && !_player.isInComboCD();
}

// The slot must still hold its card, because the result of `getCard` is used without a check.
void OperatingStrategy::exertSkillCard(const CardChoice& choice) {
  const SkillCard& card = *choice.fighter->getCardWindow().getCard(choice.index);
  sendOperation("UseCard",
                {.actor = choice.fighter->getName(),
                 .id = card.getId(),
                 .idx = choice.index,
                 .grade = isComboing() ? calcComboGrade(*choice.fighter) : ComboGrade::kNone},
                card.skill->getEntryAction(choice.fighter->getFigureState()), choice.interval);
}

void OperatingStrategy::exertUnique(const UniqueChoice& choice) {
  BattleFighter& fighter = *choice.fighter;
  sendOperation("ExertUnique",
                {.actor = fighter.getName(), .grade = isComboing() ? calcComboGrade(fighter) : ComboGrade::kNone},
                fighter.getActiveSkillAction(kUniqueSkill), choice.interval);
}

void OperatingStrategy::sendOperation(Name operation, const OperationArgs& args, const BattleSkillAction* action,
                                      int interval) {
  // Set before sending, because the answer may arrive within the call. Set afterwards, it would
  // undo the reset in the callback and the strategy would wait forever.
  _isAnswerDue = true;
  // Outside a combo there is no earlier action to queue behind.
  if (!isComboing()) _lastActionEnds = 0;
  const bool isSent =
      _controller->sendOpCommand(operation, args, [this, action, interval](bool isAccepted, const Value&) {
        _isAnswerDue = false;
        if (!isAccepted) return rest(kRetryInterval);
        // Operations without an action, such as a spawn, add no delay of their own.
        if (!action) return;
        // In a combo, an action begins only when the one before it has ended.
        const int64_t wait = std::max<int64_t>(_lastActionEnds - _context->currentTime, 0);
        // An interval of 0 means that no rule gave one, so the default applies. For example, at
        // 10000 with the last action ending at 10600, an action of 2000 ms waits 600. The next
        // operation is then due at 12100 and the action ends at 12600, unless the cap sets an
        // earlier time.
        _nextTime = wait + getNextSkillTime(action, interval ? std::optional(interval) : std::nullopt);
        _lastActionEnds = _context->currentTime + wait + durationOf(action);
      });
  // An operation that wasn't sent must not leave the strategy waiting for an answer.
  if (!isSent) _isAnswerDue = false;
}

void OperatingStrategy::switchTargetByChance() { _controller->sendOpCommand("SwitchTarget", {.isRandom = true}); }

// Tries every filled slot of the window with each cell, both counted from 1, and returns the first
// pair that the battle logic permits. The slot order therefore comes before the cell order.
std::optional<OperationArgs> OperatingStrategy::findSpawn() const {
  const HeroCardManager& cards = _player.getHeroCardManager();
  for (int idx = 1; idx <= cards.getWindowSize(); ++idx) {
    const FighterData* substitute = cards.getCardInWindow(idx);
    if (!substitute) continue;
    OperationArgs args{.id = Name::of(substitute->id), .idx = idx};
    for (args.cellNo = 1; args.cellNo <= _context->field.getCapacity(); ++args.cellNo)
      if (_battleLogic->isPlayerOperationEnabled(_player.getName(), "SpawnUnit", args)) return args;
  }
  return std::nullopt;
}

// True means that a spawn was found and passed on, not that the battle has accepted it.
bool OperatingStrategy::spawnSubstitute() {
  std::optional<OperationArgs> args = findSpawn();
  if (args) sendOperation("SpawnUnit", *args);
  return args.has_value();
}

// The lowest order is played first. ASC ranks all alike, so the choice falls to the first in cell
// and slot order. In PRIORTY, a skill without a rule gets a random order from 1 to 100 and
// competes with the ruled ones: a rule of order 5 beats a draw of 37.
OperatingStrategy::Rank OperatingStrategy::rankSkill(const FighterRules& rules, const BattleFighter& fighter,
                                                     const BattleSkill& skill, AIConfig::OrderMode mode) {
  if (mode == AIConfig::ASC) return {0, 0};
  if (mode == AIConfig::PRIORTY) {
    auto own = rules.find(fighter.getId());
    if (own != rules.end())
      if (const CardRule* rule = findCardRule(own->second, skill.getId().text())) return {rule->order, rule->interval};
  }
  return {static_cast<double>(random(1, 100)), 0};
}

std::optional<OperatingStrategy::CardChoice> OperatingStrategy::chooseCardByRank(const FighterRules& rules,
                                                                                 AIConfig::OrderMode mode) {
  std::optional<CardChoice> best;
  double bestOrder = 0;
  for (BattleFighter& fighter : _player.getFightersInCellsOrder()) {
    for (int index = 1; index <= fighter.getCardWindow().getMaxIndex(); ++index) {
      // An empty result means that the card can be played. This check has to come before the
      // slot's card is dereferenced below.
      if (!_player.checkCard(fighter, index).empty()) continue;
      const Rank rank = rankSkill(rules, fighter, *fighter.getCardWindow().getCard(index)->skill, mode);
      // On a tie the earlier card stays: of the orders 40, 12, 12, the second wins.
      if (best && rank.order >= bestOrder) continue;
      best = {&fighter, index, rank.interval};
      bestOrder = rank.order;
    }
  }
  return best;
}

std::optional<OperatingStrategy::UniqueChoice> OperatingStrategy::chooseUniqueByRank(const FighterRules& rules,
                                                                                     AIConfig::OrderMode mode) {
  std::optional<UniqueChoice> best;
  double bestOrder = 0;
  for (BattleFighter& fighter : _player.getFightersInCellsOrder()) {
    // Checked before ranking, so that fighters who can't act use up no random draw.
    if (fighter.isDying() || !fighter.checkUniqueSkill().empty()) continue;
    const Rank rank = rankSkill(rules, fighter, *fighter.getActiveSkill(kUniqueSkill), mode);
    if (best && rank.order >= bestOrder) continue;
    best = {&fighter, rank.interval};
    bestOrder = rank.order;
  }
  return best;
}
