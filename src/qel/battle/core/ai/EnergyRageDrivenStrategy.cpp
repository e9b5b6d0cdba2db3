/*
 * Spreads a series over many frames: a step outside a series tries a substitute, then a card, then
 * a unique skill, and later steps continue with cards and finally with unique skills.
 */
#include "qel/battle/core/ai/EnergyRageDrivenStrategy.h"

#include "qel/battle/core/logic/CommonBattleLogic.h"

void EnergyRageDrivenStrategy::step(int) {
  // The pause between two series in ms, in which the energy can grow.
  constexpr int kRest = 1000;
  if (isWaiting()) return;
  if (!_isInSeries) {
    if (!canBeginSeries() || spawnSubstitute()) return;
    if (startExertingSkills())
      _driver = SkillDriver::kEnergy;
    else if (startExertingUniqueSkillsDrivenByRage())
      _driver = SkillDriver::kRage;
    else
      return rest(kRest);
    _isInSeries = true;
    _isPlayingCards = _driver == SkillDriver::kEnergy;
    return;
  }
  if (_isPlayingCards && exertMoreSkills()) return;
  _isPlayingCards = false;
  // The series goes on only if the operation left something to wait for, an answer or a time.
  if (isComboing() && exertMoreUniqueSkills(_driver) && isWaiting()) return;
  _isInSeries = false;
  rest(kRest);
}

void EnergyRageDrivenStrategy::switchTarget() {
  if (_targetSelectionMode == AIConfig::kRandomPerAction ||
      (_targetSelectionMode == AIConfig::kRandomOnStart && !_isInSeries))
    switchTargetByChance();
}
