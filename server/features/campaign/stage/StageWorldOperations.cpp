// The campaign in the sample world: its leaderboards, their replays, and the veteran's progress.
#include "database/DataReader.h"
#include "qel/rules/RankType.h"
#include "server/battle/BattleReports.h"
#include "server/battle/Battles.h"
#include "server/core/Operations.h"
#include "server/features/campaign/stage/PointBattles.h"
#include "server/player/Players.h"
#include "server/player/Shares.h"
#include "server/world/Board.h"
#include "server/world/Townsfolk.h"

namespace {

using Campaign::PointPlace;

// Runs when a player's "stages" change. A player without stars gets no row.
void rankStars(Record& player) {
  if (const int stars = Campaign::getStars(player, StageType::kMain))
    Board(player.getServer(), RankType::kBlockStar).set(player.getId(), {stars});
}

// Townsfolk have 2 or 3 stars on each point of the maps that their level opens, but 1 to 3 on maps that have opened in
// their last levels.
void fillStarBoard(Board& board) {
  // For a map of level 30, a townsman of level 41 has a lead of 11 and draws 1 to 3 stars for each
  // point. At level 42 the lead is 12 and the draw is 2 to 3.
  constexpr int kLevelsToMaster = 12;
  if (!board.needsFilling()) return;
  for (const Townsfolk::Townsman& townsman : Townsfolk::getAll()) {
    Random random = Townsfolk::getRandom(townsman.rid, "stars");
    int64_t stars = 0;
    for (const PointPlace& point : StageRules::getPoints(StageType::kMain)) {
      const int64_t lead = townsman.level - Campaign::recordOf(*point.map)["Level"].asInt();
      // Leaves the loop at the first map above the townsman's level, so the points must be listed
      // by rising map level. With `continue` the order wouldn't matter, but all later points would
      // be visited too.
      if (lead < 0) break;
      if (point.isNumbered()) stars += random.random(lead < kLevelsToMaster ? 1 : 2, 3);
    }
    board.set(townsman.rid, {stars});
  }
}

// When a point's board is first read, some townsfolk of about the point's level fight there.
void fillPointBoard(Board& board) {
  constexpr size_t kTries = 6;
  constexpr int kLevelsAhead = 4;
  const PointPlace* point = StageRules::findPoint(board.getSubId());
  // The board's sub id must be a point from the table "StagePoint"; for others the board stays as
  // it is.
  if (!point || StageRules::getPointTable(point->map->type) != "StagePoint") return;
  if (Campaign::recordOf(*point)["StageArmy"].empty() || !board.needsFilling()) return;
  Random random = Townsfolk::getRandom(point->id, "pointBoard");
  // A map's level alone would be too low a target, since townsfolk start at `kLowestLevel`. For a
  // map of level 20 the level sought is 24 plus that lowest level.
  const int64_t level = Campaign::recordOf(*point->map)["Level"].asInt() + Townsfolk::kLowestLevel + kLevelsAhead;
  // The fights are really run here, with the same making and ranking of battles as for players. A
  // lost one leaves no row, so the board can end up with fewer rows than tries.
  for (const std::string& rid : Townsfolk::drawNearLevel(level, kTries, random)) {
    const Ref<Record> townsman = board.getServer().findPlayer(rid);
    const FoughtBattle fought = Battles::fight(PointBattles::make(*townsman, *point));
    if (fought.hasWon()) PointBattles::rank(*townsman, *point, fought);
  }
}

Value watchRankedBattle(Call& call) {
  const PointPlace* point = StageRules::findPoint(call.text("pointId"));
  call.require(point);
  const auto row = Board(call.server, RankType::kStagePoint, point->id).find(call.text("rid"));
  // The row may have changed since the player saw the list. The `teamId` must still match, or the
  // player would watch another battle than the one chosen.
  call.require(row && row->extra["teamId"] == call["teamId"], GS_NO_SUCH_REPORT);
  // Only the first course of the report is returned.
  return BattleReports::watch(call.player, row->extra["teamId"].asText())["courses"][0];
}

// The veteran has emptied the first two maps. On the third there is something of everything left to do.
void leadVeteran(Record& veteran) {
  // Boxes are emptied on the maps with index 1 and 2 only. The loop below stops at the first point
  // beyond them, so it needs the points in the order of their maps.
  constexpr int kEmptiedMaps = 2;
  Campaign::passUpTo(veteran, "M03P03");
  Campaign::passUpTo(veteran, "M03P05", 2);
  Campaign::passUpTo(veteran, "EM01P02");
  for (const PointPlace& point : StageRules::getPoints(StageType::kMain)) {
    if (point.map->index > kEmptiedMaps) break;
    // Saves the same fields as opening the box would, so a later request finds it taken. Elements
    // of other kinds stay untouched.
    if (StageRules::getKind(Campaign::recordOf(point)["Element"]) == ElementKind::kBox)
      veteran.set(Campaign::pathOf(point) / "box", Value::map({{"taken", true}, {"time", veteran.getServer().now()}}));
    // The list is built again for each point of the map and comes out the same, so writing it
    // repeatedly does no harm.
    Value thresholds = Value::list();
    for (const Value& box : Campaign::recordOf(*point.map)["StarReward"].items()) thresholds.add(box["stars"]);
    veteran.update(Campaign::pathOf(*point.map) / "starRewards", thresholds);
  }
  // Marks only the first row of "StageHeroPresent" as received.
  veteran.set({"stagePresenInfo", DataReader::getKeysOfTable("StageHeroPresent").front(), "received"}, true);
}

}  // namespace

// The two boards are filled in different ways: the star board by drawing numbers, the board of a
// point by real fights.
extern const Operations kStageWorldOperations = Operations()
                                                    .on(10414, watchRankedBattle)
                                                    .on(Players::kChanged, "stages", rankStars)
                                                    .on(Board::kFill, RankType::kBlockStar, fillStarBoard)
                                                    .on(Board::kFill, RankType::kStagePoint, fillPointBoard)
                                                    .on(Shares::kVeteran, "stages", Shares::kGrowth, leadVeteran);
