// Console commands for the arena, the club arena, battle chess and the leaderboards.
#include "database/DataReader.h"
#include "qel/rules/RankType.h"
#include "server/console/ConsoleCommand.h"
#include "server/core/Operations.h"
#include "server/features/clubs/battleChess/BattleChessSeason.h"
#include "server/features/contests/arena/ArenaLadder.h"
#include "server/features/contests/clubArena/ClubArenaTeams.h"
#include "server/features/contests/clubArena/ClubArenaVisit.h"
#include "server/world/Calendar.h"
#include "server/world/Townsfolk.h"

namespace {

// Puts these players on the first places, in their order. Each changes places with the player who stands there. Who is
// new to the ladder joins it at its end before that.
void seatFromTop(Board ladder, const std::vector<std::string>& rids) {
  int64_t place = 0;
  for (const std::string& rid : rids) {
    ladder.join(rid);
    if (const std::string holder = ladder.findAt(++place)->id; holder != rid) ladder.swapPlaces(rid, holder);
  }
}

std::string takeArenaRank(ConsoleCommand& command) {
  command.requireNow(!ArenaLadder::isAsleep(command.server), "The arena sleeps");
  ArenaLadder::enter(command.player);
  Board ladder = ArenaLadder::open(command.server);
  const Board::Row holder = *ladder.findAt(command.number("rival", 1, ladder.getTotal()));
  if (holder.id != command.player.getId()) ArenaLadder::exchange(command.player, *command.server.findPlayer(holder.id));
  return StringFormat("Your arena rank is {}", holder.place);
}

std::string endArenaDay(ConsoleCommand& command) {
  return command.moveClockTo(Calendar::now(command.server, "ArenaDaily").end);
}

// Ends the arena's day first, so that the player is still paid for the old rank.
std::string renewArenaRecord(ConsoleCommand& command) {
  const std::string time = endArenaDay(command);
  Calendar::settle(command.server);
  ArenaLadder::open(command.server).remove(command.player.getId());
  command.player.erase("arena");
  return time + ", and you are new to the arena";
}

std::string nearArenaSeasonsEnd(ConsoleCommand& command) {
  return command.moveClockTo(ArenaLadder::getSeason(command.server).runEnd - 5);
}

std::string beginArenaSeason(ConsoleCommand& command) {
  const Value& id = command.find("ArenaSeason", "seasonId")["Id"];
  CalendarPhase season = ArenaLadder::getSeason(command.server);
  for (size_t left = DataReader::getDataTable("ArenaSeason").size(); left > 0; --left) {
    season = Calendar::at("Arena", season.nextRunStart);
    if (id == season.variant) return command.moveClockTo(season.runStart);
  }
  command.requireNow(false, "The calendar never holds that season");
  return {};
}

std::string tellArenaStanding(ConsoleCommand& command) {
  const Ref<Record> player =
      command.server.findPlayer(command.isGiven("rid") ? command["rid"].asText() : command.player.getId());
  const auto townsfolk = Townsfolk::getAll();
  command.requireThat(!player.empty(), ConsoleProtocol::kUnknownId,
                      StringFormat("rid must be a player's, such as {} {} {}", command.player.getId(), townsfolk[0].rid,
                                   townsfolk[1].rid));
  const Value arena = (*player)["arena"];
  const auto tell = [&](std::string_view fights, std::string_view wins) {
    return StringFormat("{} won {}, lost {}", fights, arena[wins].asInt(), arena[fights].asInt() - arena[wins].asInt());
  };
  return StringFormat("{}: rank {}, score {}; {}; {}", player->getId(), ArenaLadder::getRank(*player),
                      arena["score"].asInt(), tell("attacks", "atkWin"), tell("defences", "defWin"));
}

std::string restartArenaSeason(ConsoleCommand& command) {
  for (const Board::Row& row : ArenaLadder::findPeople(command.server))
    ArenaLadder::restartScore(*command.server.findPlayer(row.id));
  ArenaLadder::clear(command.server);
  return "The arena's season starts over";
}

std::string seatArenaTownsfolkAnew(ConsoleCommand& command) {
  const std::vector<Board::Row> people = ArenaLadder::findPeople(command.server);
  ArenaLadder::open(command.server).clear();
  Board ladder = ArenaLadder::open(command.server);
  std::vector<std::string> order;
  for (const Board::Row& row : ladder.getRows(1, ladder.getTotal())) order.push_back(row.id);
  for (const Board::Row& person : people)
    order.insert(order.begin() + std::min(person.place - 1, std::ssize(order)), person.id);
  seatFromTop(ladder, order);
  return "The townsfolk stand by their combat again";
}

std::string seatTownsfolkByLevel(ConsoleCommand& command) {
  std::vector<std::string> order;
  for (const std::string& text : command.split("levels", 50)) {
    const Value one = Value::map({{"levels", text}});
    const int64_t level = ConsoleCommand(command.server, command.player, one).level("levels");
    order.push_back(std::ranges::min(Townsfolk::getAll(), {}, [&](const Townsfolk::Townsman& townsman) {
                      return std::pair(std::ranges::count(order, townsman.rid), std::abs(townsman.level - level));
                    }).rid);
  }
  seatFromTop(ArenaLadder::open(command.server), order);
  return StringFormat("{} townsfolk lead the arena", order.size());
}

std::string emptyBoard(ConsoleCommand& command) {
  const auto type = static_cast<int>(command.number("code", 0, INT32_MAX));
  command.requireThat(std::ranges::count(RankType::kAll, type) > 0, ConsoleProtocol::kUnknownId,
                      StringFormat("code must be a type of board, such as {} {} {}", int{RankType::kAll[0]},
                                   int{RankType::kAll[1]}, int{RankType::kAll[2]}));
  if (type == RankType::kArena) ArenaLadder::clear(command.server);
  Board::clearAll(command.server, type);
  return StringFormat("Every board of type {} is empty", type);
}

std::string beginClubArenaSeason(ConsoleCommand& command) {
  return command.moveClockTo(Calendar::now(command.server, "ClubArena").nextRunStart);
}

// Gives the player the named rank in a theme of the club arena. Rank 0 takes their rank there away.
std::string takeClubArenaRank(ConsoleCommand& command) {
  ClubArenaVisit visit(command);
  const std::vector<std::string> themes = visit.ladder.getThemes();
  const std::string& theme = themes[static_cast<size_t>(command.number("index", 0, std::ssize(themes) - 1))];
  Board& board = visit.ladder.open(theme);
  const std::optional<Board::Row> holder = board.findAt(command.number("rank", 0, board.getTotal()));
  if (!holder) {
    board.remove(command.player.getId());
    visit.ladder.followScore(command.player);
    return "You have no rank in " + theme;
  }
  if (!ClubArenaTeams::get(command.player, theme))
    ClubArenaTeams::save(command.player, theme, ClubArenaTeams::pickStrongest(command.player, theme));
  if (holder->id != command.player.getId())
    visit.ladder.exchange(theme, command.player, *command.server.findPlayer(holder->id));
  return StringFormat("Your rank in {} is {}", theme, holder->place);
}

std::string addBattleChessScore(ConsoleCommand& command) {
  const int64_t points = command.number("score", -9'999'999, 9'999'999);
  BattleChessSeason::open(command.player);
  BattleChessSeason::renew(command.player);
  BattleChessSeason::addScore(command.player, points);
  return StringFormat("Your battle-chess score is {}", command.player[BattleChessSeason::kKey]["score"].asInt());
}

}  // namespace

extern const Operations kConsoleArenaOperations = Operations()
                                                      .on(ConsoleCommand::kRun, 138, addBattleChessScore)
                                                      .on(ConsoleCommand::kRun, 201, takeArenaRank)
                                                      .on(ConsoleCommand::kRun, 202, endArenaDay)
                                                      .on(ConsoleCommand::kRun, 203, renewArenaRecord)
                                                      .on(ConsoleCommand::kRun, 204, nearArenaSeasonsEnd)
                                                      .on(ConsoleCommand::kRun, 205, tellArenaStanding)
                                                      .on(ConsoleCommand::kRun, 206, restartArenaSeason)
                                                      .on(ConsoleCommand::kRun, 207, seatArenaTownsfolkAnew)
                                                      .on(ConsoleCommand::kRun, 214, beginArenaSeason)
                                                      .on(ConsoleCommand::kRun, 452, beginClubArenaSeason)
                                                      .on(ConsoleCommand::kRun, 454, takeClubArenaRank)
                                                      .on(ConsoleCommand::kRun, 641, seatTownsfolkByLevel)
                                                      .on(ConsoleCommand::kRun, 642, emptyBoard);
