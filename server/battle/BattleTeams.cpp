#include "server/battle/BattleTeams.h"

#include <set>

#include "database/DataReader.h"
#include "qel/rules/HeroTeam.h"
#include "server/core/Call.h"

namespace {

constexpr size_t kMostHeroes = 6, kMostSubstitutes = 2;
constexpr int64_t kLastPlace = 9;

}  // namespace

Value makeOwnBattleTeam(GameServer& server, const std::string& rid, const Value& team) {
  const Ref<Record> player = server.findPlayer(rid);
  Parameters::require(!player.empty(), GS_NOT_ALLOWED);
  std::vector<HeroInTeam> heroes;
  std::set<std::string> ids;
  std::set<int64_t> places;
  auto add = [&](const Value& fighter, int64_t place) {
    const std::string id = fighter["id"].asText();
    Parameters::require(!DataReader::getRecordById("HeroBattle", id).isNothing() && ids.insert(id).second);
    const Value& own = player->get({"develop", "heroes", id});
    Parameters::require(!own.isNothing(), GS_NOT_ALLOWED);
    heroes.push_back({id, static_cast<int>(place), own["level"].asInt32(1), own["star"].asInt32(1)});
  };
  const Value& formation = team["waves"][0]["formation"];
  Parameters::require(!formation.empty() && formation.size() <= kMostHeroes &&
                      team["substitutes"].size() <= kMostSubstitutes);
  for (const Value& entry : formation.items()) {
    const int64_t place = entry["pos"].asInt();
    Parameters::require(place >= 1 && place <= kLastPlace && places.insert(place).second);
    add(entry["fighter"], place);
  }
  for (const Value& fighter : team["substitutes"].items()) add(fighter, 0);
  return makePlayerBattleData(rid, (*player)["nickname"].asText(), heroes);
}
