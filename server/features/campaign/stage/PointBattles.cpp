/*
 * Builds the battles at campaign points and measures what a win was worth. `make` takes the
 * player's saved team and adds the point's helpers, while `makeAgainst` serves points with several
 * battles by laying the fields of one battle over the common battle rules. After a win, its toll
 * is held against the star conditions, and `rank` keeps it on the leaderboard only if it beats the
 * player's own entry.
 */
#include "server/features/campaign/stage/PointBattles.h"

#include <set>

#include "database/DataReader.h"
#include "qel/rules/EnemyHeroPrototype.h"
#include "qel/rules/HeroTeam.h"
#include "qel/rules/RankType.h"
#include "qel/rules/heroes/TeamRules.h"
#include "server/battle/BattleReports.h"
#include "server/battle/BattleTeams.h"
#include "server/battle/Battles.h"
#include "server/world/Board.h"

namespace PointBattles {
namespace {

// Adds the point's helpers to the team, each at their own place, or at the first free one if that is taken. Helpers for
// whom there is no place stay out.
void addHelpers(Value& playerData, const Value& point) {
  if (point["SpRulePanel"]["type"] != "NPC") return;
  const int places =
      DataReader::getDataByNameIdAndKey("BattleMatrix", point["BattleMatrix"].asText(), "BattleField").asInt32();
  std::vector<FighterInTeam> fighters = listFighters(playerData);
  // The set is ordered, so its first element is the lowest free place. With 5 places and the team
  // on 1 and 2, a helper who wants place 2 gets 3, and a next one who wants 3 gets 4.
  std::set<int> free;
  for (int place = 1; place <= places; ++place) free.insert(place);
  for (const FighterInTeam& member : fighters) free.erase(member.place);
  for (const Value& helper : point["NPCData"].items()) {
    if (free.empty()) break;
    const int place = free.contains(helper["pos"].asInt32()) ? helper["pos"].asInt32() : *free.begin();
    free.erase(place);
    fighters.push_back({EnemyHeroPrototype(helper["id"].asText()).getEnemyData(), place});
  }
  setFighters(playerData, fighters);
}

}  // namespace

// Both limits are inclusive. A time limit is in seconds and the toll in milliseconds, so a value
// of 90 is met up to 90000. A condition of an unknown type is never met.
bool isMet(const Value& condition, Toll toll) {
  const int64_t most = condition["value"].asInt();
  if (condition["type"] == "Death") return toll.fallen <= most;
  if (condition["type"] == "Time") return toll.durationMs <= most * 1000;
  return condition["type"] == "Win";
}

Value make(const Record& player, const Campaign::PointPlace& point) {
  const StageType type = point.map->type;
  // Stages other than the elite one all fight with the main team.
  const std::string teamType(type == StageType::kElite ? TeamType::kElite : TeamType::kMain);
  Value playerData = BattleTeams::build(player, BattleTeams::getTeam(player, teamType),
                                        {.environment = std::string(StageRules::getWord(type)), .teamType = teamType});
  addHelpers(playerData, Campaign::recordOf(point));
  return Battles::atPoint(point.id, playerData);
}

Value makeAgainst(const Campaign::PointPlace& point, const Value& foes, const Value& playerData) {
  Value record = DataReader::getConfigValue("Stage_BattleRules");
  record.set("Id", point.id);
  // The fields of `foes` are set last, so they replace the common rules wherever both have a
  // field.
  for (const auto& [field, value] : foes.entries()) record.set(field, value);
  return Battles::make("StageFoes", Value::map({{"pointId", point.id}, {"point", record}, {"playerData", playerData}}));
}

Value judgeStars(const Campaign::PointPlace& point, Toll toll) {
  const Value& conditions = StageRules::getStarConditions(Campaign::recordOf(point));
  Value met = Value::map();
  for (size_t i = 0; i < conditions.size(); ++i)
    if (isMet(conditions[i], toll)) met.set(std::to_string(i + 1), true);
  return met;
}

void rank(const Record& player, const Campaign::PointPlace& point, const FoughtBattle& fought) {
  if (point.isOnce) return;
  GameServer& server = player.getServer();
  Board board(server, RankType::kStagePoint, point.id);
  const int64_t combat = fought.battle["playerData"]["combat"].asInt(), durationMs = fought.getDurationMs();
  if (const auto best = board.find(player.getId())) {
    // Pairs compare combat first and time second, and lower is better. Against an entry of 5000 in
    // 40 seconds, a win with 4900 in 60 seconds replaces it, while 5000 in 50 seconds doesn't. An
    // equal result keeps the old entry.
    if (std::pair(best->score, best->second) <= std::pair(combat, durationMs)) return;
    // The entry holds the id of its battle report under `teamId`. The old report has to go before
    // the entry is replaced, as its id is lost afterwards.
    BattleReports::drop(server, best->extra["teamId"].asText());
  }
  const std::string reportId = BattleReports::keep(server, {fought}, {.keepDays = 0});
  board.set(player.getId(), {combat, durationMs, Value::map({{"teamId", reportId}, {"fightTime", durationMs}})});
}

}  // namespace PointBattles
