#include "qel/battle/core/ai/ComboHumanStrategy.h"

#include <algorithm>
#include <numeric>

#include "qel/battle/core/field/BattleFighter.h"

ComboHumanStrategy::ComboHumanStrategy(BattlePlayer& player, std::vector<AIConfig> configs, FighterRules rules,
                                       std::shared_ptr<Random> randomizer, double comboProbability)
    : GenericStrategy(player, std::move(configs), std::move(rules), std::move(randomizer)),
      _comboProbability(comboProbability) {
  for (const ComboEffectRule& rule : player.getData().comboEffectRules) _comboPool.push_back(rule.sequence);
}

std::optional<OperatingStrategy::CardChoice> ComboHumanStrategy::chooseSkillCard() {
  if (!_plan) _plan = planCombo();
  // A card's slot may be gone since the plan was made: when a person brings in a substitute, each fighter gets fewer
  // slots.
  std::erase_if(*_plan, [](const CardChoice& card) { return !card.fighter->getCardWindow().getCard(card.index); });
  // The plan holds as long as its last card can still be played.
  if (!_plan->empty() && _player.checkCard(*_plan->back().fighter, _plan->back().index).empty()) {
    const CardChoice next = _plan->front();
    _plan->erase(_plan->begin());
    return next;
  }
  return GenericStrategy::chooseSkillCard();
}

// Returns cards for the most expensive combo effect that the player can pay and has the cards for. Returns an empty
// list if there is none, or if chance decides that this series isn't planned. Chance also decides between equally
// expensive effects.
std::vector<OperatingStrategy::CardChoice> ComboHumanStrategy::planCombo() {
  std::vector<CardChoice> best;
  if (_randomizer->random() > _comboProbability || _comboPool.empty()) return best;
  const std::vector<CardChoice> cards = collectCards();
  const int count = static_cast<int>(_comboPool.size());
  const int start = random(1, count);
  int bestTotal = 0;
  for (int k = 1; k <= count; ++k) {
    const std::vector<int>& sequence = _comboPool[(k + start) % count];
    const int total = std::accumulate(sequence.begin(), sequence.end(), 0);
    if (total <= bestTotal || !_player.energyIsEnough(total * 1000)) continue;
    std::vector<CardChoice> selected = matchSequence(sequence, cards);
    if (selected.size() != sequence.size()) continue;
    best = std::move(selected);
    bestTotal = total;
  }
  return best;
}

std::vector<OperatingStrategy::CardChoice> ComboHumanStrategy::collectCards() {
  std::vector<CardChoice> cards;
  for (BattleFighter& fighter : _player.getFightersInCellsOrder()) {
    const SkillCardWindow& window = fighter.getCardWindow();
    for (int index = 1; index <= window.getMaxIndex(); ++index) {
      const SkillCard* card = window.getCard(index);
      if (!card || card->status != CardStatus::kCSNormal || window.isSealed(*card)) continue;
      cards.push_back(
          {&fighter, index, getRuleForSkill(fighter, *card->skill, getCurrentConfig().skillOrder).interval});
    }
  }
  return cards;
}

std::vector<OperatingStrategy::CardChoice> ComboHumanStrategy::matchSequence(
    const std::vector<int>& sequence, const std::vector<CardChoice>& cards) const {
  std::vector<CardChoice> selected;
  std::vector<bool> isTaken(cards.size());
  for (int cost : sequence) {
    size_t i = 0;
    while (i < cards.size() &&
           (isTaken[i] || _player.getActualCost(*cards[i].fighter, *cards[i].fighter->getCardWindow().getCard(
                                                                       cards[i].index)) != cost * 1000))
      ++i;
    if (i == cards.size()) return {};
    isTaken[i] = true;
    selected.push_back(cards[i]);
  }
  return selected;
}
