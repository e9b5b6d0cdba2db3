#include <utility>

#include "database/DataReader.h"
#include "qel/rules/heroes/TeamRecord.h"
#include "qel/rules/heroes/TeamRules.h"
#include "qel/rules/strength/Strength.h"
#include "qel/rules/strength/StrengthSource.h"
#include "server/battle/BattleTeams.h"
#include "server/core/Call.h"
#include "server/player/Deeds.h"
#include "server/player/StrengthOf.h"

namespace {

// Measures the player's combat, which is that of the main team, and the combat of the best heroes.
void measurePlayer(Record& player) {
  const auto strength = strengthOf(player);
  const int64_t combat = strength->getTeamCombat(BattleTeams::getMainTeam(player), TeamType::kMain);
  const int64_t before = getPresentCombat(player);
  player.update("combat", combat);
  player.update("highestCombat", std::max(combat, player["highestCombat"].asInt()));
  player.update("topHeroesCombat", strength->getBestHeroesCombat());
  if (getPresentCombat(player) < before) noteShownCombat(player, before);
}

void measureIfStrengthChanged(const Deeds::Deed& change) {
  if (change.subject == "teamBook" || std::ranges::count(StrengthSources::getKeys(), change.subject) > 0)
    measurePlayer(change.player);
}

// Puts a new hero into a free place of the main team, so that a newcomer's first heroes fight without being placed.
void joinMainTeam(const Deeds::Deed& heroGot) {
  const TeamRules::Limits limits = *TeamRules::getLimits(TeamType::kMain);
  TeamRecord team = TeamRecord::fromValue(BattleTeams::getMainTeam(heroGot.player));
  if (team.waves.size() != 1 || std::cmp_greater_equal(team.waves[0].size(), limits.maxHeroNumber)) return;
  const std::string heroId(heroGot.subject);
  int position = TeamRules::getMembers(TeamRules::lineUp({heroId}, limits)).front().position;
  while (team.waves[0].has(std::to_string(position))) position = position % limits.battleField + 1;
  team.waves[0].set(std::to_string(position), heroId);
  // Sets the team as a whole, since the game would empty the substitutes' seats if it got only a part.
  heroGot.player.set({"teamBook", TeamType::kMain}, team.toValue());
}

TeamRules::Limits requireTeamLimits(Call& call, const std::string& teamType) {
  const auto limits = TeamRules::getLimits(teamType);
  call.require(limits.has_value());
  return *limits;
}

// Games send the type as a number or as a text.
std::string readTeamType(Call& call) {
  return call["teamType"].isNumber() ? std::to_string(call.integer("teamType", 1, 999)) : call.text("teamType");
}

Value storeTeam(Call& call, const std::string& teamType, const TeamRules::Limits& limits, const Value& wanted) {
  const Value team = BattleTeams::check(call.player, wanted,
                                        {.matrix = limits.matrixId, .mostWaves = static_cast<size_t>(limits.waves)});
  for (const TeamRules::Member& member : TeamRules::getMembers(team))
    call.require(limits.admits(member.heroId), GS_WRONG_TEAM);
  call.player.set({"teamBook", teamType}, team);
  return Value::map({{"team", Value::map({{teamType, team}})}});
}

Value saveTeam(Call& call) {
  const std::string teamType = readTeamType(call);
  return storeTeam(call, teamType, requireTeamLimits(call, teamType), call.map("team"));
}

Value fillTeam(Call& call) {
  const std::string teamType = readTeamType(call);
  const TeamRules::Limits limits = requireTeamLimits(call, teamType);
  const Value team = TeamRules::lineUp(Strength(call.player.getData()).getHeroIdsByCombat(), limits);
  return storeTeam(call, teamType, limits, team);
}

}  // namespace

extern const Operations kTeamOperations = Operations()
                                              .on(Deeds::kNoted, Deeds::kChanged, measureIfStrengthChanged)
                                              .on(Deeds::kNoted, "heroGot", joinMainTeam)
                                              .onLogin([](Call& call, Value&) { measurePlayer(call.player); })
                                              .lockedBy("Formation")
                                              .on(10209, saveTeam)
                                              .on(10214, fillTeam);
