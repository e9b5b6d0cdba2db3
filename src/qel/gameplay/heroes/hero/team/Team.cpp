#include "qel/gameplay/heroes/hero/team/Team.h"

#include <algorithm>

#include "qel/gameplay/heroes/hero/model/Hero.h"
#include "qel/gameplay/heroes/hero/model/HeroList.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/rules/heroes/TeamRecord.h"

Team::Team(Player* player) : _player(player) {}

void Team::sync(const Value& teamData, std::string_view teamType) {
  if (!teamType.empty()) _type = teamType;
  _members = TeamRules::getMembers(teamData);
}

Value Team::getData() const {
  TeamRecord team;
  for (const auto& [heroId, position, wave] : _members) {
    while (std::cmp_less(team.waves.size(), wave)) team.waves.push_back(Value::map());
    if (wave > 0)
      team.waves[static_cast<size_t>(wave - 1)].set(std::to_string(position), heroId);
    else
      team.seats.set(std::to_string(position - TeamRules::getSeatPosition(0)), heroId);
  }
  return team.toValue();
}

Hero* Team::findHero(std::string_view heroId) const {
  return _player ? _player->getHeroList()->getHeroById(heroId) : nullptr;
}

std::string Team::getMemberHeroId(int position, int wave) const {
  for (const TeamRules::Member& member : _members)
    if (member.position == position && member.wave == wave) return member.heroId;
  return {};
}

Hero* Team::getMemberHero(int position, int wave) const { return findHero(getMemberHeroId(position, wave)); }

std::vector<Hero*> Team::getMemberHeroes(int wave) const {
  std::vector<Hero*> heroes;
  for (int position = 1; position <= getMaxTeamPositions(); ++position)
    if (Hero* hero = getMemberHero(position, wave)) heroes.push_back(hero);
  return heroes;
}

bool Team::isInTeam(std::string_view heroId) const {
  return std::ranges::count(_members, heroId, &TeamRules::Member::heroId) > 0;
}

int Team::getOccupiedSupportCount() const {
  return static_cast<int>(std::ranges::count(_members, 0, &TeamRules::Member::wave));
}

int64_t Team::calcCombat(std::string_view env, int wave) const {
  return _player ? _player->getStrength().getTeamCombat(getData(), _type, env, wave) : 0;
}

void Team::addBattlePositions() const {
  for (const TeamRules::Member& member : _members)
    if (Hero* hero = findHero(member.heroId)) hero->setBattlePos(member.position, _type);
}

void Team::removeBattlePositions() const {
  for (const TeamRules::Member& member : _members)
    if (Hero* hero = findHero(member.heroId)) hero->setBattlePos(0);
}
