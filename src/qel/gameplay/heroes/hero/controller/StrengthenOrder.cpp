#include "qel/gameplay/heroes/hero/controller/StrengthenOrder.h"

#include <algorithm>
#include <map>
#include <tuple>

#include "qel/base/config/ConfigReader.h"
#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"

std::vector<std::string> StrengthenOrder::sort(std::vector<std::string> heroIds) const {
  constexpr std::string_view kMainHero = "H001";
  const Value& lastFavouredLevel = ConfigReader::getConfigValue("Player_HeroOrderLevel");
  const bool favoursMainHero =
      lastFavouredLevel && _developSystem->getPlayer()->getLevel() <= lastFavouredLevel.asInt();

  // Heroes of the last group here stand first in the list.
  enum class Group { kMissing, kOwned, kFielded, kComposable };
  std::map<std::string, std::tuple<Group, bool, int64_t, int>> ranks;
  for (const auto& [id, combat] : _heroLookups->getCombatCache()) {
    const Hero* hero = _heroLookups->getHeroById(id);
    const Group group = hero ? (hero->getBattlePos() != 0 ? Group::kFielded : Group::kOwned)
                             : (_heroLookups->canCompareDebris(id) ? Group::kComposable : Group::kMissing);
    ranks[id] = {group, hero && favoursMainHero && id == kMainHero, combat, _heroLookups->getActualHeroRarity(id)};
  }
  std::ranges::sort(heroIds, [&](const std::string& a, const std::string& b) {
    return ranks.at(a) != ranks.at(b) ? ranks.at(a) > ranks.at(b) : a < b;
  });
  return heroIds;
}

const std::vector<std::string>& StrengthenOrder::getOwnHeroIdsInStrengthen() {
  if (!_ownIds) _ownIds = sort(_heroLookups->getOwnHeroIds());
  return *_ownIds;
}

const std::vector<std::string>& StrengthenOrder::getTotalHeroIdsInStrengthen() {
  if (!_totalIds) _totalIds = sort(_heroLookups->getTotalHeroIds());
  return *_totalIds;
}

void StrengthenOrder::clearIdsInStreng() {
  _ownIds.reset();
  _totalIds.reset();
}
