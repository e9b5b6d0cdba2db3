#include "server/features/contests/peakBattle/PeakSeason.h"

#include <algorithm>

#include "database/DataReader.h"
#include "foundation/Format.h"
#include "qel/rules/PeakBattleRules.h"
#include "qel/rules/RankBands.h"
#include "qel/rules/RankType.h"
#include "server/core/GameServer.h"
#include "server/player/Tasks.h"
#include "server/world/Townsfolk.h"

namespace {

constexpr int kPeakTaskType = 3;
constexpr int64_t kPeakWeek = 7 * 86400;

bool isFighting(const CalendarPhase& phase) { return phase.name == "fight"; }

// Returns when the running season ends, or on a Monday, when the coming one does.
int64_t getNextEnd(const GameServer& server) {
  const CalendarPhase phase = PeakSeason::now(server);
  return isFighting(phase) ? phase.end : Calendar::at("TopBattle", phase.nextRunStart).end;
}

void storePeakScore(Record& player, int64_t score) {
  player.update("playerTopBattle.score", score);
  player.update("playerTopBattle.topBattleId", PeakBattleRules::findTier(score)["Id"]);
}

void payPeakSeason(GameServer& server, const CalendarPhase& ended) {
  Board board = PeakSeason::openBoard(server);
  for (const Board::Row& row : board.getRows(1, board.getTotal()))
    if (row.extra["hasFought"].isOn()) {
      const Value numbers = Value::map({{"rank", row.place}, {"score", row.score}});
      const auto send = [&](const char* mailId, const Value& rewards) {
        if (rewards) Mail::send(server, row.id, {mailId, numbers, rewards, StringFormat("{}/{}", mailId, ended.run)});
      };
      send("TopBattleTier", PeakBattleRules::findTier(row.score)["Reward"]);
      send("TopBattleRank", RankBands::find(DataReader::getConfigValue("TopBattle_RankReward"), row.place)["Reward"]);
    }
}

}  // namespace

CalendarPhase PeakSeason::now(const GameServer& server) { return Calendar::now(server, "TopBattle"); }

Value PeakSeason::describe(const GameServer& server) {
  const CalendarPhase phase = now(server);
  return Value::map({{"startTime", phase.runStart},
                     {"endTime", isFighting(phase) ? phase.end : phase.start},
                     {"nextStartTime", phase.nextRunStart}});
}

Board PeakSeason::openBoard(GameServer& server) { return Board(server, RankType::kPeakBattleRank); }

void PeakSeason::enter(Record& player) {
  if (!isFighting(now(player.getServer()))) return;
  openBoard(player.getServer()).getTotal();  // fills the board with townsfolk, which marks the season as played
  player.update("playerTopBattle.endsAt", getNextEnd(player.getServer()));
  setScore(player, player["playerTopBattle"]["score"].asInt());
}

void PeakSeason::setScore(Record& player, int64_t score) {
  score = std::max<int64_t>(0, score);
  storePeakScore(player, score);
  const Value extra = Value::map({{"hasFought", player["playerTopBattle"].has("lastTeam")}});
  openBoard(player.getServer()).set(player.getId(), {.score = score, .extra = extra});
}

void PeakSeason::catchUp(Record& player) {
  const Value own = player["playerTopBattle"];
  const int64_t endsAt = own["endsAt"].asInt(), now = player.getServer().now();
  if (endsAt == 0 || now < endsAt) return;
  const int64_t seasons = (now - endsAt) / kPeakWeek + 1;
  const Value& earned = PeakBattleRules::findTier(own["score"].asInt())["Privilege"];
  const bool isPrivileged = seasons == 1 && own.has("lastTeam") && earned.isList();
  player.update("playerTopBattle.privileges", isPrivileged ? earned : Value::list());
  storePeakScore(player, own["score"].asInt() >> std::min<int64_t>(seasons, 62));
  player.update("playerTopBattle.winStreakNum", 0);
  player.set("playerTopBattle.endsAt", getNextEnd(player.getServer()));
  for (const char* key : {"lastTeam", "rival"})
    if (own.has(key)) player.erase({"playerTopBattle", key});
  Tasks::endSeason(player, kPeakTaskType);
}

// The townsfolk begin with half of the score that they will have on Sunday night.
void PeakSeason::growTownsfolk(Board& board) {
  if (!board.getSubId().empty() || !board.needsFilling(3600)) return;
  GameServer& server = board.getServer();
  server.getStore().findOrMake("peakBattle", "season")->update("isPlayed", true);
  const CalendarPhase phase = now(server);
  // While the end of the fights is being settled, the clock already shows the next phase, in which all scores are
  // complete.
  const double progress =
      isFighting(phase) ? static_cast<double>(server.now() - phase.start) / static_cast<double>(phase.end - phase.start)
                        : 1;
  const double perLevel = DataReader::getConfigValue("TopBattle_TownScore").asNumber();
  for (const Townsfolk::Townsman& townsman : Townsfolk::getAll()) {
    const auto zeal = static_cast<double>(Townsfolk::getRandom(townsman.rid, "peak", phase.run).random(70, 110)) / 100;
    board.set(townsman.rid, {.score = static_cast<int64_t>(perLevel * townsman.level * zeal * (1 + progress) / 2)});
  }
}

// Pays the season when its fights end, and clears the board a day later, so that the last ranks are shown on Monday. If
// nobody has looked at the season, there is nothing to settle.
void PeakSeason::settle(GameServer& server, const CalendarPhase& ended) {
  if (!server.getStore().find("peakBattle", "season")) return;
  if (isFighting(ended)) return payPeakSeason(server, ended);
  openBoard(server).clear();
  server.getStore().find("peakBattle", "season")->clear();
}
