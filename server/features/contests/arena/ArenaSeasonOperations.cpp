#include <cmath>

#include "database/DataReader.h"
#include "qel/rules/RankBands.h"
#include "qel/rules/heroes/TeamRules.h"
#include "server/core/Operations.h"
#include "server/features/contests/arena/ArenaAnswers.h"
#include "server/features/contests/arena/ArenaFights.h"
#include "server/features/contests/arena/ArenaLadder.h"
#include "server/features/contests/arena/ArenaTeams.h"
#include "server/features/social/rank/Ranks.h"
#include "server/player/PlayerCard.h"
#include "server/player/Resets.h"
#include "server/world/Townsfolk.h"

namespace {

// True if anybody has looked at the ladder. Otherwise there is nothing to settle.
bool isLadderPlayed(GameServer& server) {
  const Ref<Record> shared = server.getStore().find("arena", "ladder");
  return shared && (*shared)["isPlayed"].isOn();
}

void mailUntakenSeasonRewards(GameServer& server) {
  const Value ranked = ArenaLadder::getShared(server)->get("lastRanked");
  for (const Value& rid : ranked.items()) {
    const Ref<Record> player = server.findPlayer(rid.asText());
    const Value last = (*player)["arena"]["lastSeason"];
    if (last["reward"].isText())
      Mail::send(server, rid.asText(), {.configId = "ArenaSeason", .customData = last, .rewards = last["reward"]});
    player->erase("arena.lastSeason");
  }
}

void fixFinalRanks(GameServer& server, const CalendarPhase& ended) {
  mailUntakenSeasonRewards(server);
  const Value& bands = DataReader::requireRecordById("ArenaSeason", ended.variant)["SeasonRankReward"];
  Value ranked = Value::list(), podium = Value::list();
  for (const Board::Row& row : ArenaLadder::findPeople(server)) {
    const Ref<Record> player = server.findPlayer(row.id);
    // While the arena sleeps nobody can take rewards, so they are sent by mail.
    Mail::sendUntaken(*player, "ArenaBestRank",
                      ArenaLadder::takeRewards(*player, ArenaLadder::findRankRewards(*player)));
    const Value band = RankBands::find(bands, row.place);
    player->set("arena.lastSeason", Value::map({{"rank", row.place}, {"reward", band["Reward"]}}));
    ranked.add(row.id);
  }
  for (const Board::Row& row : ArenaLadder::open(server).getRows(1, 3))
    podium.add(ArenaAnswers::describeRival(*server.findPlayer(row.id), row.place));
  ArenaLadder::getShared(server)->set("lastRanked", ranked);
  ArenaLadder::getShared(server)->set("podium", podium);
}

void settleArenaPhase(GameServer& server, const CalendarPhase& ended) {
  if (!isLadderPlayed(server)) return;
  if (ended.name == "fight") return fixFinalRanks(server, ended);
  ArenaLadder::clear(server);
}

void payDailyRanks(GameServer& server, const CalendarPhase&) {
  if (isLadderPlayed(server))
    ArenaLadder::open(server).pay(ArenaLadder::getConfig(server)["DailyRankReward"], {.configId = "ArenaDaily"});
}

// Lets townsfolk attack people, and two of the players on the first ranks. Attacks that were due while the server was
// off are left out.
void letTownsfolkAttack(GameServer& server, const CalendarPhase& ended) {
  if (server.getLatestTime() - ended.end > 60 || !isLadderPlayed(server) || ArenaLadder::isAsleep(server)) return;
  const auto attack = [&](int64_t rank) {
    Board ladder = ArenaLadder::open(server);
    const auto defender = ladder.findAt(rank), attacker = ladder.findAt(rank + Random::shared().random(1, 3));
    if (defender && attacker && Townsfolk::isOne(attacker->id))
      ArenaFights::fight(*server.findPlayer(attacker->id), *server.findPlayer(defender->id));
  };
  for (const Board::Row& row : ArenaLadder::findPeople(server)) attack(row.place);
  for (int fight = 0; fight < 2; ++fight) attack(Random::shared().random(1, 7));
}

void returnHelpHeroes(Record& player) {
  for (const char* key : {"worships", "helpHeroes"})
    if (player["arena"].has(key)) player.erase({"arena", key});
}

void tellSeasonAtLogin(Call& call, Value& extra) {
  extra.set("arena",
            ArenaAnswers::describeSeason(call.server).set("arenaBeaten", call.player["arena"]["beaten"].asInt()));
}

// Returns the share of attacks that the player has beaten off, from 0 to 1.
double getDefenceRate(const Record& player) {
  return player["arena"]["defWin"].asNumber() / std::max(1.0, player["arena"]["defences"].asNumber());
}

void addArenaToCard(Call& call, Record& shown, Value& card) {
  if (isLadderPlayed(call.server))
    card.edit("rankInfo").set("ARENA", ArenaLadder::open(call.server).getPlace(shown.getId()));
  if (call["showType"] != "arena") return;
  const Value teams = ArenaTeams::describeDefence(shown);
  card.set("teams", teams)
      .set("gameInfo", Value::map({{"highestRank", shown["arena"]["highestRank"].asInt(ArenaLadder::getRank(shown))},
                                   {"defWin", shown["arena"]["defWin"].asInt()},
                                   {"defWinRate", std::lround(getDefenceRate(shown) * 100)}}));
  for (const Value& team : teams.items()) {
    const Value heroes = PlayerCard::describeHeroes(shown, team);
    for (const auto& [id, hero] : heroes.entries()) card.edit("heroes").set(id, hero);
  }
}

void addArenaToRankRow(Call& call, Value& row) {
  const Ref<Record> player = call.server.findPlayer(row["rid"].asText());
  const Value rival = ArenaAnswers::describeRival(*player, row["rank"].asInt());
  for (const char* key : {"combat", "avatarId", "declareText", "retainTimeSum", "lastRetainTime"})
    row.set(key, rival[key]);
  row.set("defWin", (*player)["arena"]["defWin"].asInt()).set("defWinRate", getDefenceRate(*player));
  row.set("value", rival["combat"]).set("isRobot", Townsfolk::isOne(player->getId()));
}

}  // namespace

extern const Operations kArenaSeasonOperations = Operations()
                                                     .onLogin(tellSeasonAtLogin)
                                                     .on(Board::kFill, RankType::kArena, ArenaLadder::rankTownsfolk)
                                                     .on(Ranks::kRowFields, RankType::kArena, addArenaToRankRow)
                                                     .on(PlayerCard::kFields, addArenaToCard)
                                                     .on(Calendar::kPhaseEnd, "Arena", settleArenaPhase)
                                                     .on(Calendar::kPhaseEnd, "ArenaDaily", payDailyRanks)
                                                     .on(Calendar::kPhaseEnd, "ArenaRaid", letTownsfolkAttack)
                                                     .on(Resets::kAt, "Arena_ScoreReward", ArenaLadder::restartScore)
                                                     .on(Resets::kAt, "ArenaWorship_Count", returnHelpHeroes);
