/*
 * Names, shows, pays and fills the boards of event games and club games. ofEvent and ofClub write
 * the game, the run and, for clubs, the club id into the board's sub id; fill splits that id again
 * to find the row and the run. It then enters townsfolk, whose scores grow with the progress of
 * the run, next to the players' own scores.
 */
#include "server/features/events/miniGame/GameBoards.h"

#include <cmath>

#include "database/DataReader.h"
#include "foundation/Format.h"
#include "foundation/Random.h"
#include "foundation/Split.h"
#include "qel/rules/RankType.h"
#include "server/core/Record.h"
#include "server/features/clubs/club/Clubs.h"
#include "server/world/Calendar.h"
#include "server/world/Townsfolk.h"

namespace GameBoards {
namespace {

constexpr size_t kTownsfolkOfEvent = 40;
constexpr int64_t kLongestPage = 50, kFillEverySeconds = 3600;

// Returns how much of a run of the calendar row has passed, from 0 to 1.
double getProgress(const GameServer& server, std::string_view calendar, int64_t run) {
  const CalendarPhase phase = Calendar::now(server, calendar);
  // A run that isn't the present one counts as complete, so the board of the round before gets
  // full scores.
  if (phase.run != run) return 1;
  return static_cast<double>(server.now() - phase.runStart) / static_cast<double>(phase.runEnd - phase.runStart);
}

void enterTownsman(Board& board, const std::string& rid, int64_t topScore, double progress) {
  // The power of 1.6 makes low skills more frequent than high ones. A draw of 0.5 gives a skill of
  // about 0.41; with a top score of 10000 and half the run gone, that makes 3282, which is entered
  // as 3280.
  const double skill = 0.12 + 0.88 * std::pow(Townsfolk::getRandom(rid, board.getSubId()).random(), 1.6);
  const auto score = static_cast<int64_t>(static_cast<double>(topScore) * skill * (0.6 + 0.4 * progress));
  // Games with such high scores give points in tens only, so the scores of townsfolk are rounded to that.
  board.keepBest(rid, {.score = topScore >= 1000 ? score / 10 * 10 : score});
}

void fillEvent(Board& board, const Value& event, int64_t round) {
  const double progress = getProgress(board.getServer(), event["Calendar"].text(), round);
  const auto townsfolk = Townsfolk::getAll();
  // Cuts the townsfolk into 40 slices and draws one from each, so nobody is drawn twice. With a
  // stride of 25, slice 2 and a draw of 7 give index 56; the draw counts from 1, hence the `- 1`.
  const size_t stride = townsfolk.size() / kTownsfolkOfEvent;
  Random random = Townsfolk::getRandom(board.getSubId(), "players");
  for (size_t i = 0; i < kTownsfolkOfEvent; ++i) {
    const size_t drawn = i * stride + static_cast<size_t>(random.random(static_cast<int64_t>(stride)) - 1);
    enterTownsman(board, townsfolk[drawn].rid, event["ActivityConfig"]["topScore"].asInt(), progress);
  }
}

void fillClub(Board& board, const Value& game, int64_t week, const std::string& clubId) {
  const Ref<Record> club = Clubs::find(board.getServer(), clubId);
  if (!club) return;
  const double progress = getProgress(board.getServer(), "Week", week);
  // Only members who are townsfolk get a score here. The others enter the board by playing.
  for (const std::string& rid : Clubs::getMembers(*club))
    if (Townsfolk::isOne(rid)) enterTownsman(board, rid, game["TopScore"].asInt(), progress);
}

}  // namespace

Board ofEvent(GameServer& server, const Value& event, int64_t round) {
  return Board(server, event["Type"] == "DEEPSEA" ? RankType::kDeepSea : RankType::kMiniGame,
               StringFormat("{}/{}", event["Id"].text(), round));
}

// Shares its rank type with the "MINIGAME" events. The third part of the sub id is what tells fill
// that the board belongs to a club.
Board ofClub(GameServer& server, const Value& game, int64_t week, const std::string& clubId) {
  return Board(server, RankType::kMiniGame, StringFormat("{}/{}/{}", game["Id"].text(), week, clubId));
}

Value describePage(Board board, Call& call) {
  // A page has at most 50 rows: from 101, the last rank allowed is 150.
  const int64_t from = call.integer("from", 1, 10'000), to = call.integer("to", from, from + kLongestPage - 1);
  const Value page = board.describePage(from, to, call.player.getId());
  return Value::map({{"rows", page["lb"]}, {"self", page["pr"]}});
}

void pay(Board board, const Value& bands, const Value& mailId) { board.pay(bands, {.configId = mailId.asText()}); }

// The general request for ranks takes any sub id, so only the boards of the present round and the one before are
// filled.
void fill(Board& board) {
  const auto parts = split(board.getSubId(), "/");
  if (parts.size() < 2) return;
  const bool isOfClub = parts.size() > 2;
  const Value& row = DataReader::getRecordById(isOfClub ? "ClubGame" : "Activity", parts[0]);
  // Scores of townsfolk are scaled from topScore, so an event without one gets none.
  if (!row || (!isOfClub && !row["ActivityConfig"].has("topScore"))) return;
  const int64_t run = Value(parts[1]).asInt();
  const int64_t present = Calendar::now(board.getServer(), isOfClub ? "Week" : row["Calendar"].text()).run;
  // If the present run is 7, only 6 and 7 pass.
  if (run > present || run < present - 1 || !board.needsFilling(kFillEverySeconds)) return;
  if (isOfClub)
    fillClub(board, row, run, parts[2]);
  else
    fillEvent(board, row, run);
}

}  // namespace GameBoards
