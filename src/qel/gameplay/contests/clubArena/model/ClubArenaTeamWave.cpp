#include "qel/gameplay/contests/clubArena/model/ClubArenaTeamWave.h"

#include "qel/base/RemoteObjectRegistry.h"
#include "qel/gameplay/heroes/hero/model/Hero.h"

Hero* ClubArenaMember::getHero() const { return RemoteObjectRegistry::getInstance()->getObjectById<Hero>(heroId); }

void ClubArenaPlaces::sync(const Value& heroIds) {
  _members.clear();
  for (int position = 1; position <= _placeCount; ++position)
    if (const Value& id = heroIds[std::to_string(position)]) _members[position] = {id.asText(), position};
}

Value ClubArenaPlaces::getData() const {
  Value heroIds = Value::map();
  for (const auto& [position, member] : _members) heroIds.set(std::to_string(position), member.heroId);
  return heroIds;
}

const ClubArenaMember* ClubArenaPlaces::getMember(int position) const {
  const auto found = _members.find(position);
  return found == _members.end() ? nullptr : &found->second;
}

Hero* ClubArenaPlaces::getHero(int position) const {
  const ClubArenaMember* member = getMember(position);
  return member ? member->getHero() : nullptr;
}

int64_t ClubArenaPlaces::calcCombat(std::string_view env) const {
  int64_t combat = 0;
  for (const auto& [position, member] : _members)
    if (const Hero* hero = member.getHero()) combat += hero->getCombat(env);
  return combat;
}

void ClubArenaTeamWave::addBattlePositions() {
  _hasSetPositions = true;
  for (const auto& [position, member] : getMembers())
    if (Hero* hero = member.getHero()) hero->setBattlePos(position);
}

void ClubArenaTeamWave::removeBattlePositions() {
  _hasSetPositions = false;
  for (const auto& [position, member] : getMembers())
    if (Hero* hero = member.getHero()) hero->setBattlePos(0);
}

void ClubArenaTeamWave::clearHeroPosFlag() {
  if (_hasSetPositions) removeBattlePositions();
}
