#include "server/features/contests/arena/ArenaAnswers.h"

#include "database/DataReader.h"
#include "qel/rules/arena/ArenaRecords.h"
#include "server/features/contests/arena/ArenaLadder.h"
#include "server/features/contests/arena/ArenaTeams.h"
#include "server/player/Players.h"
#include "server/world/Count.h"
#include "server/world/Townsfolk.h"

namespace {

Value listOrEmpty(const Value& list) { return list.isList() ? list : Value::list(); }

Value getArenaHead(const Record& player) {
  return player["arena"].has("headImg") ? player["arena"]["headImg"] : player["headImg"];
}

Value describeChallenges(Record& player) {
  const Count challenges(player, "ArenaChallenge");
  return Value::map({{"challengeTimes", challenges.getLeft()},
                     {"maxChallengeTimes", challenges.getLimit()},
                     {"buyChallengeTimes", challenges.getBought()},
                     {"buyChangeTimes", Count(player, "ArenaRefresh").getBought()},
                     {"declareText", player["arena"]["declareText"].asText()}});
}

// Townsfolk don't grow, so they are measured once a season.
Value measureDefence(const Record& rival) {
  if (!Townsfolk::isOne(rival.getId())) return ArenaTeams::measure(rival, ArenaTeamType::kDefense);
  const Ref<Record> kept = rival.getServer().getStore().findOrMake("arenaDefence", rival.getId());
  const std::string season = ArenaLadder::getSeason(rival.getServer()).variant;
  if (!(*kept)[season]) kept->set(season, ArenaTeams::measure(rival, ArenaTeamType::kDefense));
  return (*kept)[season];
}

}  // namespace

Value ArenaAnswers::describeSeason(const GameServer& server) {
  const CalendarPhase season = ArenaLadder::getSeason(server);
  const bool isAsleep = ArenaLadder::isAsleep(server);
  return Value::map({{"seasonId", season.run},
                     {"seasonConfigId", season.variant},
                     {"seasonState", isAsleep ? 2 : 1},
                     {"startTime", season.runStart},
                     {"sleepTime", isAsleep ? season.start : season.end},
                     {"overTime", season.runEnd}});
}

Value ArenaAnswers::describeOwn(Record& player) {
  const Value kept = player["arena"];
  const int64_t rank = ArenaLadder::getRank(player);
  Value own = ArenaTeams::measure(player, ArenaTeamType::kAttack);
  own.set("rank", rank).set("highestRank", rank > 0 ? kept["highestRank"].asInt(-1) : -1);
  own.set("headImg", getArenaHead(player)).set("worshipCnt", Count(player, "ArenaWorship").getLeft());
  own.set("helpHeroes", kept["helpHeroes"].isMap() ? kept["helpHeroes"] : Value::map());
  own.set("wantsTip", kept["wantsTip"].asInt(1));
  for (const char* key : {"score", "hasTip", "unreceive"}) own.set(key, kept[key].asInt());
  for (const char* key : {"worships", "rcvScoreRwds", "rcvRankRwds", "rcvRankRwdList"})
    own.set(key, listOrEmpty(kept[key]));
  for (const ArenaTeamType type : {ArenaTeamType::kAttack, ArenaTeamType::kDefense})
    own.edit("teams").set(Value(type).asText(), ArenaTeams::get(player, type));
  return own;
}

Value ArenaAnswers::describeRival(const Record& rival, int64_t rank) {
  const Value kept = rival["arena"], defence = measureDefence(rival);
  const Value declared = Townsfolk::isOne(rival.getId()) ? rival["slogan"] : kept["declareText"];
  return ArenaOppoRecord{.headId = getArenaHead(rival).asText(),
                         .avatarId = defence["avatarId"].asText(),
                         .declareText = declared.asText(),
                         .rank = rank,
                         .combat = defence["combat"].asInt(),
                         .worship = kept["worship"].asInt(),
                         .retainTimeSum = kept["retainTimeSum"].asInt(),
                         .lastRetainTime = kept["lastRetainTime"].asInt()}
      .addTo(Players::describe(rival.getServer(), rival.getId()));
}

Value ArenaAnswers::describe(Record& player) {
  const Value last = player["arena"]["lastSeason"];
  return Value::map(
      {{"season", describeSeason(player.getServer())},
       {"arena", describeOwn(player)},
       {"challenge", describeChallenges(player)},
       {"sleep", Value::map({{"podium", listOrEmpty(ArenaLadder::getShared(player.getServer())->get("podium"))},
                             {"rank", last["rank"].asInt(-1)},
                             {"hasReward", last["reward"].isText()}})}});
}

Value ArenaAnswers::describeWithRivals(Record& player) {
  Board ladder = ArenaLadder::open(player.getServer());
  const Value offer = ArenaLadder::getOffer(player);
  Value rivals = Value::list(), shown = Value::map();
  for (const Value& rank : offer.items()) {
    const auto row = ladder.findAt(rank.asInt());
    if (!row) continue;
    rivals.add(describeRival(*player.getServer().findPlayer(row->id), row->place));
    shown.set(rank.asText(), row->id);
  }
  player.update("arena.shown", shown);
  return describe(player).set("rivals", rivals);
}
