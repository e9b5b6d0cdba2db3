#include <gtest/gtest.h>

#include "foundation/Json.h"
#include "qel/rules/HeroTeam.h"
#include "qel/rules/arena/ArenaRecords.h"
#include "qel/rules/arena/ArenaStanding.h"
#include "qel/rules/club/ClubWarRecords.h"
#include "qel/rules/heroes/ShownHero.h"
#include "qel/rules/heroes/TeamRecord.h"
#include "qel/rules/ladder/LadderRecords.h"
#include "server/features/clubs/clubWar/ClubWar.h"

namespace {

template <class Record>
Value rewrite(const Value& stored) {
  return Record::fromValue(stored).toValue();
}

struct StoredForm {
  const char* name;
  Value (*rewrite)(const Value&);
  const char* json;
};

}  // namespace

// Stores, and games of another version, hold records in these forms. Renaming or leaving out a key would lose a
// player's data.
TEST(StoredForms, StayAsTheyAre) {
  const StoredForm forms[] = {
      {"arena, fight", rewrite<ArenaFightRecord>,
       R"({"attackerResult":0,"atkWinCount":1,"defWinCount":2,"attackerRankInfo":{"rid":"p1"},
           "attackerCustomInfo":{"combat":700,"hp":0,"hpMax":1000},"attackerRankResult":9,"attackerRankRaise":-4,
           "defenderRankInfo":{"rid":"p2"},"defenderCustomInfo":{"combat":800,"hp":350,"hpMax":1000},
           "defenderRankResult":5,"defenderRankRaise":4})"},
      {"arena, own", rewrite<ArenaOwnRecord>,
       R"({"rank":9,"highestRank":7,"score":4,"combat":700,"avatarId":"Model_H003","headImg":"H002","unreceive":1,
           "hasTip":0,"wantsTip":1,"worshipCnt":2,"worships":["p2"],"helpHeroes":{"H004":{"id":"H004"}},
           "teams":{"1":[],"2":[]},"rcvScoreRwds":[1],"rcvRankRwds":[2,3],"rcvRankRwdList":[{"code":"IR_Gold"}]})"},
      {"arena, row", [](const Value& row) { return ArenaOppoRecord::fromValue(row).addTo({}); },
       R"({"headImg":"H002","avatarId":"Model_H003","declareText":"Hi","rank":1,"combat":700,"worship":6,
           "retainTimeSum":50,"lastRetainTime":1700})"},
      {"arena, season", rewrite<ArenaSeasonRecord>,
       R"({"seasonId":12,"seasonConfigId":"AS_1","seasonState":2,"startTime":50,"sleepTime":60,"overTime":70})"},
      {"battle, fighters",
       [](const Value& side) {
         Value again = side;
         setFighters(again, listFighters(side));
         return again;
       },
       R"({"waves":[{"formation":[{"pos":2,"fighter":{"id":"H001"}}]},{"formation":[{"pos":1,"fighter":{"id":"H002"}}]}],
           "substitutes":[{"id":"H003"}]})"},
      {"club war, attack", rewrite<ClubWarAttack>,
       R"({"atkPlayer":{"battlePlayer":{"headImg":"H001","headFrame":"F1"},"headFrame":"F1"},
           "enemyPlayer":{"battlePlayer":{"headImg":"H002","headFrame":"F2","remainderHP":30,"totalHP":80},
                          "headFrame":"F2"},
           "isWin":true,"hurtValue":50,"oldRank":-1,"newRank":7,"reward":[{"code":"IR_Gold"}]})"},
      {"club war, fighter", [](const Value& row) { return WarFighter::fromRow(row).toRow(); },
       R"(["p7","Blue","Mill",48200,0.5,0.25,1700,1800,true])"},
      {"club war, fight", rewrite<ClubWarFight>,
       R"({"time":5,"side":"Red","attacker":"Ann","defender":"Bob","isWon":true,"reportId":"12"})"},
      {"club war, map", rewrite<ClubWarMap>,
       R"({"points":{"Blue":3,"Red":4},"mark":"Mill","forts":{"Tower":{"side":"Red","count":2}}})"},
      {"club war, own", rewrite<ClubWarOwn>,
       R"({"fortId":"Mill","health":0.5,"deadUntil":9,"hasTeam":true,"combat":70,"nextActionTime":8})"},
      {"ladder, own", rewrite<LadderOwnRecord>,
       R"({"grade":9,"score":880,"challengeState":2,"promoteHistory":[1,0],"win":7,"matches":12,"winStreak":3,
           "rank":4,"mostUsedHero":"H002"})"},
      {"ladder, result", rewrite<LadderResultRecord>,
       R"({"isWin":true,"scoreChange":34,"rewards":[{"code":"IR_RTPK"}],"rival":{"rid":"p2","grade":8}})"},
      {"ladder, season", rewrite<LadderSeasonRecord>,
       R"({"id":39,"configId":"Theme","startDate":"2030-05-04","endDate":"2030-06-01","state":1,"openWeekDay":3})"},
      {"shown hero", [](const Value& row) { return ShownHero::fromRow(row).toRow(); }, R"(["H001",57,5,41,1,{}])"},
      {"team", rewrite<TeamRecord>, R"({"waves":[{"2":"H001","1":"H003"},{"5":"H004"}],"sub":{"1":"H002"}})"},
      {"team without seats", rewrite<TeamRecord>, R"({"waves":[{"2":"H001"}]})"},
  };
  for (const StoredForm& form : forms) EXPECT_EQ(form.rewrite(parseJson(form.json)), parseJson(form.json)) << form.name;
}
