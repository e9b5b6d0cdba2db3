#include "database/DataReader.h"
#include "qel/rules/RankType.h"
#include "server/console/ConsoleCommand.h"
#include "server/core/Operations.h"
#include "server/features/campaign/stage/Campaign.h"
#include "server/world/Board.h"
#include "server/world/Count.h"
#include "server/world/Townsfolk.h"

namespace {

// Returns the point that the command's numbers `map` and `point` name. Both count from 1.
const Campaign::PointPlace& requireNumberedPoint(const ConsoleCommand& command, StageType type) {
  const int64_t map = command.number("map", 1, std::ssize(StageRules::getMapIds(type).items()));
  std::vector<const Campaign::PointPlace*> points;
  for (const Campaign::PointPlace& point : StageRules::getPoints(type))
    if (point.map->index == map && point.isNumbered()) points.push_back(&point);
  return *points.at(static_cast<size_t>(command.number("point", 1, std::ssize(points)) - 1));
}

std::string changeStage(ConsoleCommand& command) {
  const auto type = static_cast<StageType>(command.number("stageType", 1, 4));
  const Campaign::PointPlace& next = requireNumberedPoint(command, type);
  Campaign::passUpTo(command.player, next.id);
  for (const Campaign::PointPlace& point : StageRules::getPoints(type))
    if (&point >= &next && Campaign::getStars(command.player, point) > 0) {
      command.player.set(Campaign::pathOf(point) / "stars", 0);
      // The game keeps a point as passed until it is told otherwise.
      command.player.set(Campaign::pathOf(point) / "isPass", false);
    }
  return next.id + (Campaign::isOpen(command.player, next) ? " is next" : " is next, once your level opens its map");
}

std::string addTownsfolkToPoint(ConsoleCommand& command) {
  const Value& pointId = command.find("StagePoint", "pointId")["Id"];
  const int64_t count = command.number("addCount", 1, 100), combat = command.number("combat", 1, INT32_MAX),
                fightTime = command.number("fightTime", 1, 3'600'000);
  const auto all = Townsfolk::getAll();
  const Townsfolk::Townsman* first = command.isGiven("uid") ? Townsfolk::find(command["uid"].asText()) : all.data();
  command.requireThat(first, ConsoleProtocol::kUnknownId,
                      StringFormat("uid must be a townsman's, such as {} {} {}", all[0].rid, all[1].rid, all[2].rid));
  const auto rest = all.subspan(static_cast<size_t>(first - all.data()));
  const auto chosen = rest.first(std::min(rest.size(), static_cast<size_t>(count)));
  Board board(command.server, RankType::kStagePoint, pointId);
  for (const Townsfolk::Townsman& townsman : chosen)
    board.set(townsman.rid, {combat, fightTime, Value::map({{"fightTime", fightTime}})});
  return StringFormat("{} townsfolk stand on the board of {}", chosen.size(), pointId.text());
}

std::string renewEliteChallenges(ConsoleCommand& command) {
  const Campaign::PointPlace& point = requireNumberedPoint(command, StageType::kElite);
  Count(command.player, "ElitePoint", point.id).restart();
  return point.id + " has today's challenges back";
}

std::string renewComboReward(ConsoleCommand& command) {
  command.player.set("globalEggs.customEgg.comboArtData.todayRewarded", 0);
  if (command.player["develop"].has("combo")) command.player.erase("develop.combo");
  return "No combo counts as seen, or as rewarded today";
}

std::string renewEventPoints(ConsoleCommand& command) {
  int renewed = 0;
  for (const StageType type : {StageType::kMain, StageType::kElite})
    for (const Value& mapId : StageRules::getMapIds(type).items())
      for (const Value& id : Campaign::recordOf(*StageRules::findMap(mapId.text()))["EventPoint"].items())
        if (const RecordPath state{"globalEggs", "eventPoints", id.text()};
            command.player.get(state / "status").isOn()) {
          command.player.erase(state);
          command.player.set(state / "status", 0);
          ++renewed;
        }
  return StringFormat("{} event points lie on their maps again", renewed);
}

}  // namespace

extern const Operations kConsoleStageOperations = Operations()
                                                      .on(ConsoleCommand::kRun, 172, changeStage)
                                                      .on(ConsoleCommand::kRun, 178, addTownsfolkToPoint)
                                                      .on(ConsoleCommand::kRun, 181, renewEliteChallenges)
                                                      .on(ConsoleCommand::kRun, 421, renewComboReward)
                                                      .on(ConsoleCommand::kRun, 422, renewEventPoints);
