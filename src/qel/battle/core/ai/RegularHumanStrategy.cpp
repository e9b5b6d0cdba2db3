/*
 * Plays random cards first and unique skills after them, with _actionInterval as the interval of
 * every action. The flags in _uniqueStatus last for one combo: chooseUnique creates them at its
 * first call and clears them one by one, and the next series or an empty result discards them.
 */
#include "qel/battle/core/ai/RegularHumanStrategy.h"

#include "qel/battle/core/field/BattleFighter.h"

bool RegularHumanStrategy::startExertingSkills() {
  if (!canBeginSeries()) return false;
  std::optional<CardChoice> choice = chooseSkillCard();
  if (!choice) return false;
  _uniqueStatus.reset();
  switchTarget();
  exertSkillCard(*choice);
  return true;
}

bool RegularHumanStrategy::exertMoreSkills() {
  if (!isComboing()) return false;
  std::optional<CardChoice> choice = chooseSkillCard();
  if (!choice) return false;
  switchTarget();
  exertSkillCard(*choice);
  return true;
}

bool RegularHumanStrategy::exertMoreUniqueSkills(SkillDriver driver) {
  // Unique skills are used here only when energy drives the series.
  if (driver == SkillDriver::kRage) return false;
  BattleFighter* fighter = isComboing() ? chooseUnique() : nullptr;
  if (!fighter) {
    _uniqueStatus.reset();
    // Nothing was sent here; true only means that the combo still runs.
    return isComboing();
  }
  switchTarget();
  exertUnique({fighter, _actionInterval});
  return true;
}

std::optional<OperatingStrategy::CardChoice> RegularHumanStrategy::chooseSkillCard() {
  // Cards of fighters after the sixth in cell order are ignored.
  constexpr int kMostFighters = 6;
  std::vector<CardChoice> cards;
  int count = 0;
  for (BattleFighter& fighter : _player.getFightersInCellsOrder()) {
    if (++count > kMostFighters) break;
    for (int index = 1; index <= fighter.getCardWindow().getMaxIndex(); ++index)
      if (_player.checkCard(fighter, index).empty()) cards.push_back({&fighter, index, _actionInterval});
  }
  // The draw below needs at least one card. With three cards it gives 1 to 3, hence index 0 to 2.
  if (cards.empty()) return std::nullopt;
  return cards[random(1, static_cast<int>(cards.size())) - 1];
}

BattleFighter* RegularHumanStrategy::chooseUnique() {
  if (!_uniqueStatus) _uniqueStatus.emplace();
  for (BattleFighter& fighter : _player.getFightersInCellsOrder()) {
    const bool isReady = fighter.getRage().isFull() && !fighter.isDying();
    // try_emplace keeps the flag from the first call, so a fighter whose rage fills up later in
    // the combo stays ineligible.
    bool& isEligible = _uniqueStatus->try_emplace(&fighter, isReady).first->second;
    if (!isEligible) continue;
    // Each fighter is asked only once in a combo, even if the unique skill can't be used now.
    isEligible = false;
    if (fighter.checkUniqueSkill().empty()) return &fighter;
  }
  return nullptr;
}
