/*
 * Keeps a player's `combat` in step with the main team, and deals heroes to townsfolk and
 * veterans. A change under `develop` or `teamBook` measures the team anew. Both kinds of player
 * share `dealHeroes`, which draws the heroes, saves them and lines up a first team; they differ in
 * the number of heroes and in their level.
 */
#include "database/DataReader.h"
#include "server/battle/BattleTeams.h"
#include "server/player/Players.h"
#include "server/player/Shares.h"
#include "server/world/Townsfolk.h"

namespace {

// A player's strength is that of his main team.
void measureTeam(Record& player) {
  player.update("combat", BattleTeams::build(player, BattleTeams::getMainTeam(player))["combat"]);
}

std::vector<Value> findHeroesWhoFight() {
  std::vector<Value> heroes;
  for (const auto& [id, hero] : DataReader::getDataTable("HeroBase").entries())
    if (DataReader::getRecordById("HeroBattle", id)) heroes.push_back(hero);
  return heroes;
}

// The first six stand in the main team.
void dealHeroes(Record& player, size_t count, int level) {
  constexpr size_t kPlaces = 6;
  std::vector<Value> heroes = findHeroesWhoFight();
  Random random = Townsfolk::getRandom(player.getId(), "heroes");
  Value places = Value::map();
  for (size_t i = 0; i < std::min(count, heroes.size()); ++i) {
    // Draws from the part of the list not yet used and swaps the hero to place `i`, so none comes
    // twice. With 40 heroes, the third draw lies between index 2 and 39.
    const auto drawn = random.random(static_cast<int64_t>(i), static_cast<int64_t>(heroes.size()) - 1);
    std::swap(heroes[i], heroes[static_cast<size_t>(drawn)]);
    const Value& hero = heroes[i];
    player.set(
        {"develop", "heroes", hero["Id"].text()},
        Value::map({{"level", level}, {"exp", 0}, {"star", hero["BaseStar"]}, {"quality", hero["BaseQuality"]}}));
    if (i < kPlaces) places.set(std::to_string(i + 1), hero["Id"]);
  }
  player.set("teamBook.1", Value::map({{"waves", Value::list({places})}, {"sub", Value::map()}}));
}

void dealTownsmanHeroes(Record& townsman, int level) {
  const bool isWeakest = level == Townsfolk::kLowestLevel;
  // `dealHeroes` writes over the heroes that it draws but removes none, so the old ones have to go
  // first.
  townsman.erase("develop.heroes");
  // Level 10 gives min(5, 7) = 5 heroes, level 40 gives min(20, 10) = 10. The lowest level gets 2
  // heroes of level 1.
  dealHeroes(townsman, isWeakest ? 2 : static_cast<size_t>(std::min(level / 2, 6 + level / 10)), isWeakest ? 1 : level);
}

void dealVeteranHeroes(Record& veteran) { dealHeroes(veteran, 18, veteran["level"].asInt32()); }

}  // namespace

extern const Operations kTeamOperations = Operations()
                                              .on(Players::kChanged, "develop", measureTeam)
                                              .on(Players::kChanged, "teamBook", measureTeam)
                                              .on(Shares::kTownsfolk, "heroes", Shares::kHeroes, dealTownsmanHeroes)
                                              .on(Shares::kVeteran, "heroes", Shares::kHeroes, dealVeteranHeroes);
