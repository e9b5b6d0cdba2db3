/*
 * Adds up what each league in the table gives for its recorded stars and for being full, and
 * grants the total to the player in one go.
 */
#include "database/DataReader.h"
#include "qel/rules/strength/Grants.h"
#include "qel/rules/teamGrowth/LeagueRules.h"

namespace {

void grantLeagues(const Value& player, Grants& grants) {
  const Value& leagues = player["leagueInfo"];
  if (leagues.empty()) return;
  AttrSum sum;
  for (const auto& [id, config] : DataReader::getDataTable("LeagueMain").entries())
    sum.add(LeagueRules::getAttributes(config, leagues[id]));
  sum.giveTo(grants.toPlayer());
}

}  // namespace

extern const StrengthSource kLeagueStrength{.name = "SchoolLeague", .keys = {"leagueInfo"}, .grant = grantLeagues};
