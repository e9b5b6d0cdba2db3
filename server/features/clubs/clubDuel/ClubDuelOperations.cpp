#include <algorithm>

#include "database/DataReader.h"
#include "qel/rules/RankType.h"
#include "server/core/Call.h"
#include "server/core/GameServer.h"
#include "server/core/Operations.h"
#include "server/features/clubs/club/ClubAnswers.h"
#include "server/features/clubs/club/Clubs.h"
#include "server/features/clubs/club/pairs/ClubPairs.h"
#include "server/features/clubs/clubDuel/ClubDuel.h"
#include "server/player/Deeds.h"
#include "server/player/Players.h"
#include "server/player/TaskCounter.h"
#include "server/world/Calendar.h"
#include "server/world/Townsfolk.h"

namespace {

constexpr int64_t kMostDuelRows = 100;

Ref<Record> openDuelPair(Call& call) {
  return ClubPairs(call.server, "ClubDuel", Calendar::now(call.server, "ClubDuel")).open(*Clubs::require(call.player));
}

ClubDuel requireDuel(Call& call) {
  call.require(call["businessType"] == ClubDuel::getConfig()["Type"]);
  const Ref<Record> pair = openDuelPair(call);
  call.require(!pair.empty(), GS_WRONG_TIME);
  return ClubDuel(pair, Calendar::now(call.server, "ClubDuel"));
}

Value describeDuelStar(GameServer& server, const Value& scores) {
  const auto best =
      std::ranges::max_element(scores.entries(), {}, [](const Value::Entry& one) { return one.value.asInt(); });
  return scores.empty() ? Value::map() : Players::describe(server, best->key);
}

Value describeDuelClub(Call& call, const ClubDuel& duel, int side) {
  const Value kept = duel.getClub(side);
  const Ref<Record> club = Clubs::find(call.server, kept[kept.has("copyOf") ? "copyOf" : "clubId"].asText());
  Value card = club ? ClubAnswers::describeCard(*club, call.player.getId())
                    : Value::map({{"clubName", kept["name"]}, {"headImg", kept["icon"]}});
  card.set("secId", ClubPairs::getHomeServer()["sec"]).set("serverName", ClubPairs::getHomeServer()["name"]);
  const CalendarPhase& match = duel.getCurrentMatch();
  return Value::map({{"clubId", kept["clubId"]},
                     {"info", card},
                     {"star", describeDuelStar(call.server, duel.getScores(side, match))},
                     {"score", duel.getTotal(side, match).value_or(0)},
                     {"points", duel.getPoints(side)}});
}

Value describeDuel(Call& call) {
  const CalendarPhase phase = Calendar::now(call.server, "ClubDuel");
  const Ref<Record> pair = openDuelPair(call);
  if (!pair) return Value::map({{"nextDuelTime", phase.nextRunStart}});
  const ClubDuel duel(pair, phase);
  const int own = duel.getSideOf(Players::getClubId(call.player));
  Value clubs = Value::list({describeDuelClub(call, duel, own)});
  if (!duel.isDissolved(1 - own)) clubs.add(describeDuelClub(call, duel, 1 - own));
  const CalendarPhase& match = duel.getCurrentMatch();
  return Value::map(
      {{"configId", ClubDuel::getConfig()["Id"]},
       {"startTime", duel.getMatches().front().start},
       {"endTime", phase.nextRunStart},
       {"main",
        Value::map({{"roundId", match.name}, {"startTime", match.start}, {"endTime", match.end}, {"clubs", clubs}})}});
}

Value listDuelReports(Call& call) {
  const ClubDuel duel = requireDuel(call);
  Value reports = Value::map();
  for (const CalendarPhase& match : duel.getMatches()) {
    Value clubs = Value::map();
    for (const int side : {0, 1})
      if (const Value club = duel.getClub(side); const auto total = duel.getTotal(side, match))
        clubs.set(club["clubId"].text(), Value::map({{"clubId", club["clubId"]},
                                                     {"clubName", club["name"]},
                                                     {"clubIcon", club["icon"]},
                                                     {"serverId", ClubPairs::getHomeServer()["sec"]},
                                                     {"score", *total}}));
    reports.set(match.name, Value::map({{"startTime", match.start}, {"endTime", match.end}, {"clubs", clubs}}));
  }
  return Value::map({{"reports", reports}});
}

Value listDuelRanks(Call& call) {
  const ClubDuel duel = requireDuel(call);
  call.require(call["rankType"] == RankType::kClubDuel);
  const CalendarPhase& match = duel.getCurrentMatch();
  Board board(call.server, RankType::kClubDuel, duel.getRecord().getId());
  if (duel.getRecord()["rankedMatch"] != match.name) board.clear();
  duel.getRecord().update("rankedMatch", match.name);
  for (const int side : {0, 1}) {
    const Value scores = duel.getScores(side, match), extra = Value::map({{"clubId", duel.getClub(side)["clubId"]}});
    for (const auto& [rid, score] : scores.entries())
      if (const auto row = board.find(rid); !row || row->score != score.asInt())
        board.set(rid, {.score = score.asInt(), .extra = extra});
  }
  return ClubPairs::describePage(duel.getRecord(), board, 1, kMostDuelRows, call.player.getId());
}

void countForDuel(const Deeds::Deed& deed) {
  static const TaskCounter matches("ClubRankPk");
  const std::span<const std::string> concerned = matches.findTasks(deed);
  if (concerned.empty() || Townsfolk::isOne(deed.player.getId())) return;
  const CalendarPhase match = Calendar::now(deed.player.getServer(), "ClubDuel");
  if (std::ranges::count(concerned, match.name) == 0) return;
  if (const Ref<Record> club = Clubs::of(deed.player))
    ClubDuel::score(*club, match, deed.player.getId(),
                    deed.amount * DataReader::getRecordById("ClubRankPk", match.name)["Weight"].asInt());
}

// Pays those who have scored for the club and are its members now. So a player who has changed clubs is paid for one
// club only.
void payDuelMatch(const Record& club, const CalendarPhase& ended) {
  GameServer& server = club.getServer();
  std::vector<std::string> scorers = Clubs::getMembers(club);
  std::erase_if(scorers, [&](const std::string& rid) { return !ClubDuel::hasScored(club, ended, rid); });
  const Ref<Record> pair = scorers.empty() ? Ref<Record>() : ClubPairs(server, "ClubDuel", ended).open(club);
  if (!pair) return;
  const ClubDuel duel(pair, ended);
  const int own = duel.getSideOf(club.getId());
  const Value words = Value::map({{"rival", duel.getClub(1 - own)["name"].asText()}});
  if (duel.hasWon(own, ended))
    Mail::send(server, scorers,
               {.configId = "ClubDuelMatch",
                .customData = words,
                .rewards = DataReader::getRecordById("ClubRankPk", ended.name)["VictoryReward"]});
  if (ended.name == duel.getMatches().back().name && duel.getPoints(own) >= duel.getPoints(1 - own))
    Mail::send(server, scorers,
               {.configId = "ClubDuelWon",
                .customData = words,
                .rewards = ClubDuel::getConfig()["CrossConfig"]["VictoryReward"]});
}

void endDuelPhase(GameServer& server, const CalendarPhase& ended) {
  if (!DataReader::getRecordById("ClubRankPk", ended.name)) return;
  for (const std::string& clubId : server.getStore().findIds("clubDuelScores"))
    if (const Ref<Record> club = Clubs::find(server, clubId)) payDuelMatch(*club, ended);
}

}  // namespace

extern const Operations kClubDuelOperations =
    Operations()
        .on(Deeds::kNoted, countForDuel)
        .on(Calendar::kPhaseEnd, "ClubDuel", endDuelPhase)
        .on(Clubs::kDissolved, [](Record& club) { ClubDuel::noteDissolved(club); })
        .lockedBy("Club_System")
        .on(15101, describeDuel)
        .on(15102, listDuelReports)
        .on(15103, listDuelRanks)
        .on(15104, describeDuel);
