/*
 * Keeps one lasting `Hero` object per owned hero in step with the server's data. Both kinds of
 * update first drop the heroes that the whole records lack, then hand the named heroes their whole
 * record, so an object outlives changes to its data. New objects arise in `synchronize` alone,
 * through `findOrMake`; deletions and ranks reach heroes already in the map.
 */
#include "qel/gameplay/heroes/hero/model/HeroList.h"

#include "foundation/Log.h"
#include "qel/base/RemoteObjectRegistry.h"
#include "qel/gameplay/heroes/hero/model/Hero.h"
#include "qel/gameplay/player/develop/model/Player.h"

HeroList::HeroList() = default;
HeroList::~HeroList() = default;

// A new hero is registered before it has data, so the caller must synchronize it next.
Hero* HeroList::findOrMake(const std::string& heroId) {
  if (Hero* known = getHeroById(heroId)) return known;
  const HeroPrototype* prototype = HeroPrototype::find(heroId);
  if (!prototype) {
    // `insert` reports success for a new id alone, so repeated updates don't repeat the warning.
    if (_unknownIds.insert(heroId).second) logWarning("the server's hero {} is not in HeroBase; left out", heroId);
    return nullptr;
  }
  Hero* hero = (_heroes[heroId] = make<Hero>(*prototype, _player.get())).get();
  RemoteObjectRegistry::getInstance()->registerObject(heroId, hero);
  return hero;
}

// What counts is absence from the whole records. A hero of which just some fields were deleted is
// still in `all` and keeps its object.
void HeroList::dropThoseMissingIn(const Value& all) {
  std::erase_if(_heroes, [&](const auto& entry) { return !all.has(entry.first); });
}

void HeroList::synchronize(const Value& changed, const Value& all) {
  dropThoseMissingIn(all);
  for (const auto& [heroId, change] : changed.entries()) {
    // An id that is in the change but not in the whole records must not bring back a hero that was
    // just dropped.
    Hero* hero = all.has(heroId) ? findOrMake(heroId) : nullptr;
    if (!hero) continue;
    hero->synchronize(all[heroId]);
    // Asks the change, because the whole record can't tell whether the level is new. A change of
    // other fields leaves the previewed level alone.
    if (change.has("level")) hero->setRedLevel({});
  }
}

void HeroList::diffDel(const Value& deleted, const Value& all) {
  dropThoseMissingIn(all);
  for (const auto& [heroId, parts] : deleted.entries())
    if (Hero* hero = getHeroById(heroId)) {
      // Deletions go first: a relation's `synchronize` keeps its old level and lock when the
      // record lacks them, so it can't notice that they are gone.
      hero->diffDel(parts);
      hero->synchronize(all[heroId]);
    }
}

void HeroList::syncHeroRank(const Value& heroesRank) {
  for (const auto& [heroId, rank] : heroesRank.entries())
    if (Hero* hero = getHeroById(heroId)) hero->setRank(rank.asInt32());
}

std::vector<std::string> HeroList::getOwnHeroIds() const {
  std::vector<std::string> ids;
  for (const auto& [id, hero] : _heroes) ids.push_back(id);
  return ids;
}

std::vector<std::string> HeroList::getHeroIdsByType(std::string_view heroType) const {
  std::vector<std::string> ids;
  for (const auto& [id, hero] : _heroes)
    if (hero->getConfig()["Type"].text() == heroType) ids.push_back(id);
  return ids;
}

Hero* HeroList::getHeroById(std::string_view heroId) const {
  const auto found = _heroes.find(heroId);
  return found == _heroes.end() ? nullptr : found->second.get();
}
