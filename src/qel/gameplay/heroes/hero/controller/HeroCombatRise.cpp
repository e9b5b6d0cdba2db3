/*
 * Keeps one combat value per hero id, saved before a request and compared with the new value after
 * it. A higher value is shown and becomes the saved one, so the same rise isn't shown twice.
 */
#include "qel/gameplay/heroes/hero/controller/HeroCombatRise.h"

#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"

// A preview of 0 still counts as given. Without a preview, a hero who isn't owned leaves the saved
// value as it was.
void HeroCombatRise::saveHeroCombat(std::string_view heroId, std::optional<int64_t> previewCombat) {
  if (previewCombat)
    _combats[std::string(heroId)] = *previewCombat;
  else if (const Hero* hero = _heroLookups->getHeroById(heroId))
    _combats[hero->getId()] = hero->getCombatWithoutPos();
}

std::optional<int64_t> HeroCombatRise::getHeroCombatCahce(std::string_view heroId) const {
  const auto found = _combats.find(heroId);
  return found == _combats.end() ? std::nullopt : std::optional(found->second);
}

Node* HeroCombatRise::checkCombatChange(std::string_view heroId, Node* view, std::optional<int64_t> previewCombat) {
  // The last display is removed first, even if there turns out to be nothing new to show.
  DevelopSystem::removeCombatChange(view);
  const Hero* hero = _heroLookups->getHeroById(heroId);
  const std::optional<int64_t> before = getHeroCombatCahce(heroId);
  if (!before || !(previewCombat || hero)) return nullptr;
  const int64_t now = previewCombat ? *previewCombat : hero->getCombatWithoutPos();
  // After a fall the saved value stays. With 1000 saved, 900 shows nothing, and a later 1200 is
  // shown as a rise from 1000.
  if (now <= *before) return nullptr;
  saveHeroCombat(heroId, now);
  return _developSystem->runCombatChangeAction(now, *before, view);
}
