// What the leagues have recorded of the player's heroes, "leagueInfo": league id to hero id to {`lock`, `star`,
// `quality`}.

#include "database/DataReader.h"
#include "qel/rules/teamGrowth/LeagueRules.h"
#include "server/features/heroes/hero/Heroes.h"
#include "server/player/Conditions.h"
#include "server/player/Shares.h"

namespace {

constexpr int kNotInLeagueYet = 51230, kNoNewStar = 51231;

Value makeLeagueEntry(const Value& hero) {
  return Value::map({{"lock", LeagueRules::kUnlocked}, {"star", hero["star"]}, {"quality", hero["quality"]}});
}

// Returns the path of the hero's entry in the hero's league. Refuses the request if the league isn't open.
RecordPath requireLeaguePlace(Call& call, std::string_view heroId) {
  const Value& league = LeagueRules::findLeagueOf(heroId);
  call.require(league && Conditions::areMet(call.player, league["UnlockType"]), GS_NOT_OPEN);
  return {"leagueInfo", league["Id"].text(), heroId};
}

// The game has the leagues with the player's data. By this request it only learns whether the player may enter.
Value enterLeagues(Call&) { return {}; }

Value unlockLeagueHero(Call& call) {
  const std::string heroId = Heroes::requireOwned(call);
  const RecordPath place = requireLeaguePlace(call, heroId);
  call.require(!call.player.get(place), GS_OWNED_ALREADY);
  call.player.set(place, makeLeagueEntry(call.player["develop"]["heroes"][heroId]));
  return {};
}

Value updateLeagueHero(Call& call) {
  const std::string heroId = Heroes::requireOwned(call);
  const RecordPath place = requireLeaguePlace(call, heroId);
  const Value recorded = call.player.get(place), hero = call.player["develop"]["heroes"][heroId];
  call.require(!recorded.isNothing(), kNotInLeagueYet);
  call.require(hero["star"].asInt() > recorded["star"].asInt(), kNoNewStar);
  call.player.set(place, makeLeagueEntry(hero));
  return {};
}

Value recordAllHeroes(const Record& player) {
  const Value heroes = player["develop"]["heroes"];
  Value leagues = player["leagueInfo"];
  for (const auto& [id, league] : DataReader::getDataTable("LeagueMain").entries()) {
    if (!Conditions::areMet(player, league["UnlockType"])) continue;
    for (const Value& heroId : league["HeroList"].items())
      if (const Value& hero = heroes[heroId.text()]) leagues.edit(id).set(heroId.text(), makeLeagueEntry(hero));
  }
  return leagues;
}

// Leaves two heroes to be unlocked and one to be updated, so that the veteran has something to do.
void dealVeteranLeagues(Record& veteran) {
  if (veteran["leagueInfo"]) return;
  Value leagues = recordAllHeroes(veteran);
  const auto leagueOf = [&](std::string_view heroId) -> Value& {
    return leagues.edit(LeagueRules::findLeagueOf(heroId)["Id"].text());
  };
  for (const char* heroId : {"H053", "H107"}) leagueOf(heroId).erase(heroId);
  Value& behind = leagueOf("H001").edit("H001");
  behind.set("star", behind["star"].asInt() - 2).set("quality", 32);
  veteran.set("leagueInfo", leagues);
}

void dealTownsmanLeagues(Record& townsman, int) {
  if (const Value leagues = recordAllHeroes(townsman)) townsman.set("leagueInfo", leagues);
}

}  // namespace

extern const Operations kLeagueOperations = Operations()
                                                .on(Shares::kVeteran, "league", Shares::kGrowth, dealVeteranLeagues)
                                                .on(Shares::kTownsfolk, "league", Shares::kGrowth, dealTownsmanLeagues)
                                                .lockedBy("SchoolLeague")
                                                .on(41220, enterLeagues)
                                                .on(41221, unlockLeagueHero)
                                                .on(41222, updateLeagueHero);
