/*
 * Hands out the player's candidates strictly in order: `_next` only rises, so none enters a slot
 * twice. `startup` fills both slots and may start a first cool-down; afterwards `useCard` empties
 * a slot, refills it and starts the next one. The clock is either logic time or `_turn`, chosen
 * once in `startup`, and only `update` ends a cool-down.
 */
#include "qel/battle/core/players/HeroCardManager.h"

#include "qel/battle/core/logic/CommonBattleLogic.h"
#include "qel/battle/core/players/BattlePlayer.h"

void HeroCardManager::startup(bool countsTurns) {
  _countsTurns = countsTurns;
  for (int slot = 0; slot < kSlots; ++slot) fillSlot(slot);
  if (!_player.getData().candidates.empty()) startCoolDown(_player.getData().spawnFirstCD);
}

const FighterData* HeroCardManager::getCardInWindow(int index) const {
  const int place = index >= 1 && index <= kSlots ? _slots[index - 1] : -1;
  return place < 0 ? nullptr : &_player.getData().candidates[place];
}

const FighterData& HeroCardManager::useCard(int index) {
  const FighterData& substitute = *getCardInWindow(index);
  if (_context.recorder) _context.recorder.record(_player, RmHCardRecord{{substitute.id}});
  // Stays -1 if no candidates are left, because `fillSlot` then returns without touching the slot.
  // The removal is recorded first, so that it precedes the record of the card that takes the
  // place.
  _slots[index - 1] = -1;
  fillSlot(index - 1);
  startCoolDown(_player.getData().spawnCD);
  return substitute;
}

void HeroCardManager::fillSlot(int slot) {
  const auto& candidates = _player.getData().candidates;
  if (_next == static_cast<int>(candidates.size())) return;
  const FighterData& substitute = candidates[_slots[slot] = _next++];
  if (!_context.recorder) return;
  const HeroCardInfo card{substitute.id,
                          substitute.model,
                          std::string(substitute.proto.text()),
                          std::string(substitute.trait.text()),
                          std::string(substitute.skills.debut ? substitute.skills.debut->id.text() : ""),
                          substitute.star,
                          substitute.innerAttrPage,
                          substitute.innerAttrFull};
  _context.recorder.record(_player, FillHCardRecord{{{slot + 1, card}}});
}

void HeroCardManager::startCoolDown(int duration) {
  // Without a positive duration nothing starts, and a cool-down that already runs keeps its end.
  if (duration <= 0) return;
  _isCoolingDown = true;
  _coolDown = duration;
  _coolDownEnd = duration + (_countsTurns ? _turn : _context.coreBattleLogic->getLogicTime());
  recordCoolDown(0);
}

void HeroCardManager::recordCoolDown(int passed) const {
  if (_context.recorder) _context.recorder.record(_player, StartSpawnCDRecord{_coolDown, passed, _countsTurns});
}

void HeroCardManager::update(int64_t logicTime) {
  if (!_isCoolingDown || (_countsTurns ? _turn : logicTime) < _coolDownEnd) return;
  _isCoolingDown = false;
  if (_context.recorder) _context.recorder.record(_player, EndSpawnCDRecord());
}

void HeroCardManager::nextTurn() {
  ++_turn;
  // The end is fixed, so the turns passed are the length less what remains. A cool-down of 3 begun
  // in turn 2 ends at 5; in turn 3 this records 3 - (5 - 3) = 1. In turn 5 nothing is recorded
  // here, as `update` reports the end.
  if (_isCoolingDown && _turn < _coolDownEnd) recordCoolDown(_coolDown - static_cast<int>(_coolDownEnd - _turn));
}
