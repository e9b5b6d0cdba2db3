#include "database/DataReader.h"
#include "server/console/ConsoleCommand.h"
#include "server/core/Operations.h"
#include "server/features/challenges/practice/Practice.h"
#include "server/world/Board.h"

namespace {

// Returns the practice point that the command's numbers `mapId` and `pointId` name. Both count from 1.
const Value& requirePracticePoint(const ConsoleCommand& command) {
  const auto maps = DataReader::getDataTable("StagePracticeMap").entries();
  const Value& ids = maps[static_cast<size_t>(command.number("mapId", 1, std::ssize(maps)) - 1)].value["Points"];
  return DataReader::requireRecordById("StagePracticePoint",
                                       ids[command.number("pointId", 1, std::ssize(ids.items())) - 1]);
}

void passWithStars(Record& player, const Value& point, size_t stars) {
  Value starIds = Value::list();
  while (starIds.size() < stars) starIds.add(starIds.size() + 1);
  Practice::notePass(player, point, starIds);
}

std::string passPracticeUpTo(ConsoleCommand& command) {
  const Value& last = requirePracticePoint(command);
  for (const auto& [id, point] : DataReader::getDataTable("StagePracticePoint").entries()) {
    passWithStars(command.player, point, point["StarCondition"].size());
    if (last["Id"] == id) break;
  }
  return "All is passed up to " + last["Id"].asText();
}

std::string passPracticePoint(ConsoleCommand& command) {
  const Value& point = requirePracticePoint(command);
  command.requireNow(Practice::getState(command.player, point["Id"]).isMap(), point["Id"].asText() + " isn't open");
  passWithStars(command.player, point,
                static_cast<size_t>(command.number("star", 1, std::ssize(point["StarCondition"].items()))));
  return point["Id"].asText() + " is passed";
}

std::string forgetPractice(ConsoleCommand& command) {
  command.player.erase("stagePractice");
  Practice::openPoints(command.player);
  return "Your practice starts over";
}

std::string emptyPracticeBoards(ConsoleCommand& command) {
  Board::clearAll(command.server, Practice::kBoard);
  return "The practice boards are empty";
}

}  // namespace

extern const Operations kConsolePracticeOperations = Operations()
                                                         .on(ConsoleCommand::kRun, 301, passPracticeUpTo)
                                                         .on(ConsoleCommand::kRun, 302, passPracticePoint)
                                                         .on(ConsoleCommand::kRun, 303, forgetPractice)
                                                         .on(ConsoleCommand::kRun, 304, emptyPracticeBoards);
