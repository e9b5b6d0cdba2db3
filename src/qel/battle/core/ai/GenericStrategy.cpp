/*
 * Runs a series in phases, with cards before unique skills and no way back until the series ends.
 * Whether it continues depends on the side still being in a combo, so an operation must be
 * answered before the next step can judge it.
 */
#include "qel/battle/core/ai/GenericStrategy.h"

#include "qel/battle/core/field/BattleFighter.h"
#include "qel/battle/core/logic/CommonBattleLogic.h"

GenericStrategy::GenericStrategy(BattlePlayer& player, std::vector<AIConfig> configs, FighterRules rules,
                                 std::shared_ptr<Random> randomizer)
    : OperatingStrategy(player, std::move(randomizer)), _configs(std::move(configs)), _rules(std::move(rules)) {
  // Guarantees that `start` has a config to point to.
  if (_configs.empty()) _configs.emplace_back();
}

void GenericStrategy::start(BattleContext& context) {
  OperatingStrategy::start(context);
  // The draw counts from 1, hence the subtraction. A single config takes no draw, which leaves a
  // shared generator untouched.
  _config = &_configs[_configs.size() > 1 ? random(1, static_cast<int>(_configs.size())) - 1 : 0];
}

void GenericStrategy::step(int) {
  if (isWaiting()) return;
  if (_phase == kIdle) {
    if (!canBeginSeries()) return;
    // The phase stays idle here, so the next step after the wait looks for another substitute
    // before it begins a series.
    if (_config->hasAction("SPAWN") && spawnSubstitute()) return;
    if (!_player.energyIsEnough(_config->energyCost)) return;
    if (_config->targetMode == AIConfig::kRandomOnStart) switchTargetByChance();
    _phase = kCards;
  } else if (!isComboing()) {
    // The combo is over, or it never began, since the battle has rejected the first operation.
    _phase = kIdle;
    handleIdle();
    return rest(_config->interval);
  }

  if (_phase == kCards) {
    if (std::optional<CardChoice> choice = chooseSkillCard()) {
      if (_config->targetMode == AIConfig::kRandomPerAction) switchTargetByChance();
      return exertSkillCard(*choice);
    }
    // Falls through, so a unique skill can follow in the same frame in which the cards run out.
    _phase = kUniques;
  }
  if (std::optional<UniqueChoice> choice = chooseUniqueByRank(_rules, _config->uniqueOrder)) {
    if (_config->targetMode == AIConfig::kRandomPerAction) switchTargetByChance();
    return exertUnique(*choice);
  }
  _phase = kIdle;
  handleIdle();
  rest(_config->interval);
}

std::optional<OperatingStrategy::CardChoice> GenericStrategy::chooseSkillCard() {
  return chooseCardByRank(_rules, _config->skillOrder);
}
