#include "qel/gameplay/heroes/league/model/SchoolLeague.h"

#include "qel/base/config/ConfigReader.h"

LeagueRecord::HeroData LeagueRecord::getHeroDataById(std::string_view heroId) const {
  const Value& hero = _heroes[heroId];
  return {.star = hero["star"].asInt32(), .quality = hero["quality"].asInt32(), .lock = hero["lock"].asInt32()};
}

LeagueRecord SchoolLeague::getLeagueRecordById(std::string_view leagueId) const {
  return {ConfigReader::getRecordById("LeagueMain", leagueId), getLeagueDataById(leagueId)};
}
