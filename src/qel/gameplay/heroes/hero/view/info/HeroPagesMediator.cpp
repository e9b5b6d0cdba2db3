/*
 * Shows one hero and steps through the player's owned heroes in a ring. Setup sorts and copies the
 * ids once, so the order stays fixed while the screen is open, and each turn or player sync ends
 * in the subclass's showHero().
 */
#include "qel/gameplay/heroes/hero/view/info/HeroPagesMediator.h"

#include <algorithm>

#include "qel/assets/PlayerFacts.h"
#include "qel/gameplay/heroes/hero/controller/HeroProfiles.h"
#include "qel/gameplay/heroes/hero/controller/StrengthenOrder.h"
#include "qel/utils/qelAudio.h"

void HeroPagesMediator::setupUIViewHierarchy(const Value& data) {
  QelAreaViewMediator::setupUIViewHierarchy(data);
  _data = data;
  _order->clearIdsInStreng();
  _heroIds = _order->getOwnHeroIdsInStrengthen();
  _heroId = data["heroId"].asText();
  // An id without a profile gives way to the first hero of the full list.
  if (!_heroProfiles->getHeroProById(_heroId)) _heroId = _order->getTotalHeroIdsInStrengthen().at(0);
  const bool hasArrows = data["showArrow"].isOn() && _heroIds.size() > 1 && _heroProfiles->hasHero(_heroId);
  for (const char* arrow : {"main.btn_left", "main.btn_right"}) child(arrow)->setVisible(hasArrows);
  static constexpr ButtonHandler<HeroPagesMediator> kBtnHandlers[] = {
      {"main.btn_left", &HeroPagesMediator::onClickLeft},
      {"main.btn_right", &HeroPagesMediator::onClickRight},
  };
  mapButtonHandlers(kBtnHandlers);
  mapEventListener(EVT_PLAYER_SYNCHRONIZED, &HeroPagesMediator::showHero);
  showHero();
}

void HeroPagesMediator::turn(int steps) {
  // Adding count keeps the remainder from going negative: with three heroes, left from index 0
  // gives (0 - 1 + 3) % 3 = 2.
  const ptrdiff_t count = std::ssize(_heroIds), index = std::ranges::find(_heroIds, _heroId) - _heroIds.begin();
  _heroId = _heroIds[static_cast<size_t>((index + steps + count) % count)];
  qelAudio::play("Se_Click_Next");
  onHeroChanged();
  showHero();
}
