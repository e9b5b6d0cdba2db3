/*
 * Prepares sample data for the boss, gem record, war and duel views of clubs. Fixed samples are
 * plain values. The others are functions that first synchronize the game's own models and then
 * return the view's arguments, or an empty value where the state of the model is all they set up.
 * One leaderboard page serves the war's fort and ranks and the duel's ranks.
 */
#include "foundation/Json.h"
#include "qel/base/game/QelGame.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/gameplay/clubs/clubDravok/controller/ClubDravokSystem.h"
#include "qel/gameplay/clubs/clubDuel/controller/ClubDuelSystem.h"
#include "qel/gameplay/clubs/clubWar/controller/ClubWarSystem.h"
#include "tests/everything/ViewSamples.h"
#include "vosk/Injector.h"

namespace {

// Makes a page of a leaderboard, with three players of two clubs.
Value makeClubModePage() {
  return parseJson(R"({"total":3,"lb":[
    {"rank":1,"value":184200,"rid":"town_9","nickname":"AutumnSparrow","headImg":"H002","avatar":"Model_H002","level":61,"secId":1,"clubId":"townClub_4","clubName":"Iron Teahouse"},
    {"rank":2,"value":96300,"rid":"town_10","nickname":"BambooPebble","headImg":"H003","level":48,"secId":1,"clubId":"townClub_3","clubName":"Paper Cranes"},
    {"rank":3,"value":7400,"rid":"town_11","nickname":"JadeLynx","headImg":"H006","level":22,"secId":1,"clubId":"townClub_4","clubName":"Iron Teahouse"}]})");
}

// Puts the player on the Red side, against the fort "Mill", which Blue holds with two players. The
// end lies 100000 seconds ahead, almost 28 hours, so the war isn't over whenever the sample is
// made. The model is returned so that a caller can go on to fill its ranks.
ClubWarModel& knowSampleWar(QelGame& game) {
  ClubWarModel& war = game.getInjector()->getInstance<ClubWarSystem>()->getClubWar();
  war.synchronize(
      parseJson(
          R"({"side":"Red","own":{"health":1,"hasTeam":true},"map":{"forts":{"Mill":{"side":"Blue","count":2}}}})")
          .set("endTime", GameServerAgent::remoteTimestamp() + 100000));
  return war;
}

// The blow lowers `hpPct` from 5000 to 4197, and 5000 is also what `kBossPoint` shows. This must
// stay above the samples that use it, since the objects of a file are initialised in the order in
// which they are defined.
const Value kBossBlow =
    parseJson(R"({"pointId":"ClubBoss4","serverData":{"damage":48200,"hpPctBefore":5000,"hpPct":4197,
    "rewards":[{"code":"IR_Club","amount":34}]}})");
const ViewSample kBossPoint("ClubBossPointDetailView",
                            parseJson(R"({"pointData":{"pointId":"ClubBoss4","hpPct":5000}})"));
const ViewSample kBossWin("ClubBossBattleWinView", kBossBlow);
const ViewSample kBossOneKey("ClubBossOneKeyFightResultView", kBossBlow);

const ViewSample kPacks("ClubDravokRecordView", [](QelGame& game) {
  game.getInjector()->getInstance<ClubDravokSystem>()->synchronize(parseJson(R"({"records":[
    {"gems":["IM_DravokOrange","IM_DravokOrange","IM_DravokPurple"],"rewardId":"DraVok_Orange2"},
    {"gems":["IM_DravokPurple"],"rewardId":"DraVok_Purple1"}]})"));
  return Value();
});

const ViewSample kWarFort("ClubWarFortView", [](QelGame& game) {
  knowSampleWar(game);
  // Dropping the last of the page's three rows leaves two defenders, which matches the `count` of
  // "Mill" in `knowSampleWar`. The dropped player, JadeLynx, is the attacker in the fight below.
  Value defenders = makeClubModePage()["lb"];
  defenders.eraseAt(2);
  defenders.edit(size_t{0}).set("combat", 48200).set("health", 0.375);
  defenders.edit(size_t{1}).set("combat", 3000).set("health", 1);
  const Value fight = parseJson(R"({"side":"Red","attacker":"JadeLynx","defender":"AutumnSparrow","reportId":"1"})")
                          .set("time", GameServerAgent::remoteTimestamp() - 400);
  return Value::map({{"fortId", "Mill"}, {"defenders", defenders}, {"fights", Value::list({fight})}});
});
const ViewSample kWarRanks("ClubWarRankView", [](QelGame& game) {
  knowSampleWar(game).getRankModel().synchronize(makeClubModePage());
  return parseJson(R"({"rankType":113,"businessType":"CLUBBATTLE"})");
});
// The numbers fit together: 80000 less the damage of 50000 leaves the 30000 of `remainderHP`. The
// enemy's entry has no nickname; the name comes in `targetName`.
const ViewSample kWarResult("ClubWarResultView",
                            parseJson(R"({"colorClub":"Red","targetName":"BambooPebble","responseData":{
    "atkPlayer":{"battlePlayer":{"nickname":"AutumnSparrow","combat":48200,"headImg":"H002"}},
    "enemyPlayer":{"battlePlayer":{"combat":46100,"headId":"H003","remainderHP":30000,"totalHP":80000}},
    "hurtValue":50000,"oldRank":-1,"newRank":7,"reward":[{"code":"IR_ClubBattle","amount":10},{"code":"IR_Gold","amount":500}]}})"));

// The five duels are won, lost, drawn, under way and still to come.
const ViewSample kDuelReports("ClubDuelReportView", [](QelGame& game) {
  const int64_t now = GameServerAgent::remoteTimestamp();
  Value reports;
  for (int match = 1; match <= 5; ++match) {
    Value clubs = parseJson(R"({"townClub_4":{"clubName":"Iron Teahouse","clubIcon":"4","serverId":1,"score":1200},
                                "townClub_3":{"clubName":"Paper Cranes","clubIcon":"3","serverId":1}})");
    // The first club always has 1200, so 1150 makes the first duel a win, 1240 makes the second a
    // loss, and the rest are level.
    clubs.edit("townClub_3").set("score", match == 1 ? 1150 : match == 2 ? 1240 : 1200);
    // Duels start a day apart and last 23 hours, counted from the fourth, which began an hour ago
    // and has 22 hours left. The third therefore ended two hours ago, and the fifth starts in 23
    // hours.
    const int64_t start = now - 3600 + (match - 4) * 86400;
    reports.set("ClubPk" + std::to_string(match),
                Value::map({{"startTime", start}, {"endTime", start + 82800}, {"clubs", clubs}}));
  }
  ClubDuelModel& duel = game.getInjector()->getInstance<ClubDuelSystem>()->getClubDuel();
  // The main duel has to be the fourth, the one that is under way. Its `roundId` repeats the key
  // that it has among the reports.
  duel.synchronize(Value::map({{"configId", "ClubPk"}, {"main", Value(reports["ClubPk4"]).set("roundId", "ClubPk4")}}));
  duel.synchronizeReports(reports);
  return Value();
});
const ViewSample kDuelRanks("ClubDuelRankView", [](QelGame& game) {
  game.getInjector()->getInstance<ClubDuelSystem>()->getClubDuel().setRankPage(makeClubModePage());
  return Value();
});

}  // namespace
