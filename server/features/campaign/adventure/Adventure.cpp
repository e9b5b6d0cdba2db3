#include "server/features/campaign/adventure/Adventure.h"

#include "database/DataReader.h"
#include "qel/rules/attributes/GameEnvType.h"
#include "qel/rules/heroes/TeamRules.h"
#include "qel/rules/stage/AdventureRules.h"
#include "server/battle/BattleTeams.h"
#include "server/battle/Battles.h"
#include "server/features/campaign/adventure/AdventureBox.h"
#include "server/features/campaign/stage/PointBattles.h"
#include "server/player/Deeds.h"
#include "server/player/Inventory.h"
#include "server/player/Payout.h"

namespace Adventure {
namespace {

using Campaign::PointPlace;

bool meetsConditions(const Record& player, const Value& record) {
  const Value& condition = record["UnlockCondition"];
  const PointPlace* before = StageRules::findPoint(record["prePoint"].text());
  return player["level"].asInt() >= condition["level"].asInt() &&
         (!before || Campaign::getStars(player, *before) >= condition["preStar"].asInt());
}

// Returns the type of the team that fights the boss. If the player hasn't saved that team, the first boss's team
// fights.
std::string_view findTeamType(const Record& player, int boss) {
  const std::string_view own = AdventureRules::getTeamType(boss);
  return TeamRules::getMembers(player["teamBook"][own]).empty() ? TeamType::kAdventure : own;
}

}  // namespace

const PointPlace& getCurrentPoint(const Record& player) {
  const auto points = StageRules::getPoints(StageType::kAdventure);
  for (const PointPlace& point : points)
    if (!Campaign::isPassed(player, point.id)) return point;
  return points.back();
}

Value getOutput(const Record& player) {
  Value output = Value::map();
  for (const PointPlace& point : StageRules::getPoints(StageType::kAdventure))
    AdventureRules::addOutput(output, Campaign::recordOf(point), Campaign::getStars(player, point));
  return output;
}

Value makeBattle(const Record& player, const PointPlace& point, int boss) {
  using AdventureRules::getOfBoss;
  const Value& record = Campaign::recordOf(point);
  const Value& bossRecord = DataReader::requireRecordById("StageAdventureBoss", record["Boss"][boss - 1].asText());
  const Value foes = Value::map({{"EnemyName", bossRecord["Name"]},
                                 {"PointHead", bossRecord["PointHead"]},
                                 {"StageArmy", bossRecord["StageArmy"]},
                                 {"BattleMatrix", getOfBoss(record["BattleMatrix"], boss)},
                                 {"EnemyFactor", getOfBoss(record["BattleFactor"], boss)},
                                 {"CombatValue", getOfBoss(record["BattleValue"], boss)},
                                 {"Background", Campaign::recordOf(*point.map)["Background"]}});
  const std::string teamType(findTeamType(player, boss));
  const BattleTeams::Changes changes{.environment = std::string(GameEnvType::kAdventure), .teamType = teamType};
  return PointBattles::makeAgainst(point, foes,
                                   BattleTeams::build(player, BattleTeams::getTeam(player, teamType), changes));
}

Value beginBattle(Record& player, const PointPlace& point) {
  Parameters::require(!Campaign::isPassed(player, point.id), GS_TAKEN_ALREADY);
  Parameters::require(meetsConditions(player, Campaign::recordOf(point)), GS_NOT_OPEN);
  return Battles::begin(player, PointBattles::kMode, makeBattle(player, point, Campaign::getStars(player, point) + 1));
}

Value settleBattle(Record& player, const PointPlace& point, const FoughtBattle& fought) {
  if (!fought.hasWon()) return Value::map({{"pass", false}});
  const Value& record = Campaign::recordOf(point);
  const int boss = static_cast<int>(player.add(Campaign::pathOf(point) / "stars", 1));
  AdventureBox::renew(player);
  Deeds::note(player, "adventureWon", 1, point.id);
  Inventory::give(player, "IR_Exp", record["PlayerExp"].asInt());
  Inventory::give(player, "IR_Gold", record["Gold"].asInt());
  const Value items = Payout::give(player, AdventureRules::getOfBoss(record["DefeatReward"], boss));
  const Value rewards =
      Value::map({{"playerExp", record["PlayerExp"]}, {"goldReward", record["Gold"]}, {"itemRewards", items}});
  Value stars = Value::map();
  for (int beaten = 1; beaten <= boss; ++beaten) stars.set(std::to_string(beaten), 1);
  return Value::map({{"pass", true}, {"stars", stars}, {"rewards", rewards}});
}

}  // namespace Adventure
