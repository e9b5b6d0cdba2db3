#include "qel/rules/club/ClubBossRules.h"
#include "server/battle/Battles.h"
#include "server/features/clubs/clubBoss/BossChain.h"
#include "tests/qel/gameplay/clubs/clubModes/ClubModesWorld.h"

class ClubBossServerTest : public ClubModesWorld {
 protected:
  ClubBossServerTest() {
    setBoss(1, 170000);
    for (Record* one : {&ann, &bob}) ask(*one, 42109, parseJson(R"({"teamId":"12"})"));
  }
  void setBoss(size_t passed, int64_t health) {
    attempt([&] { BossChain(club()).moveTo(passed, health); });
  }
  Value begin(Record& who) { return ask(who, 42103, Value::map({{"pointId", "ClubBoss2"}})).data; }
  GameServer::Answer end(Record& who, const Value& summary) {
    return ask(who, 42104, Value::map({{"pointId", "ClubBoss2"}, {"resultData", summary}}));
  }
};

TEST_F(ClubBossServerTest, RefusesWhatTheRulesForbid) {
  expectRefusals(
      *server, ann.getId(),
      {
          {"locked", 42101, "{}", GS_NOT_OPEN, R"({"level":6})"},
          {"no club", 42101, "{}", GS_CLUB_NOT_IN_ONE, R"({"playerClub.clubId":""})"},
          {"new in his second club", 42101, "{}", ClubBossRules::kJustJoined, R"({"playerClub.joinedClubCount":2})"},
          {"a fallen boss", 42103, R"({"pointId":"ClubBoss1"})", GS_ClubBossKilled},
          {"a later boss", 42105, R"({"pointId":"ClubBoss3"})", GS_NOT_OPEN},
          {"no team", 42103, R"({"pointId":"ClubBoss2"})", GS_CLUBBOSS_TEAM_ERROR, R"({"teamBook.12":{}})"},
          {"no battle", 42104, R"({"pointId":"ClubBoss2"})", GS_BATTLE_VERIFY_ERROR1},
          {"not passed", 42106, R"({"pointId":"ClubBoss2"})", GS_NOT_DONE},
          {"not reached", 42107, R"({"pointId":"ClubBoss2","index":1})", GS_NOT_DONE},
          {"no such box", 42107, R"({"pointId":"ClubBoss1","index":4})", GS_WRONG_PARAMETERS},
          {"a stranger", 42113, R"({"rid":"nobody","clubId":"townClub_6"})", GS_CLUB_NO_SUCH_MEMBER},
      });
}

TEST_F(ClubBossServerTest, TheDamageIsWhatTheServerFinds) {
  Value summary = Battles::playAutomatically(begin(ann));
  const int64_t damage = 170000 - summary["statist"]["players"]["player2"]["hpTotal"].asInt();
  ASSERT_GT(damage, 0);
  summary.edit("statist").edit("players").edit("player2").set("hpTotal", 0);
  EXPECT_EQ(end(ann, summary).data["damage"], damage);
  EXPECT_EQ(BossChain(club()).getHealth(), 170000 - damage);
  EXPECT_EQ(end(ann, summary).resCode, GS_BATTLE_VERIFY_ERROR1);
  EXPECT_EQ(ask(ann, 42109, parseJson(R"({"teamId":"12"})")).resCode, ClubBossRules::kAllHeroesFought);
}

TEST_F(ClubBossServerTest, TwoLastBlowsKillItOnceAndTheSecondGetsHisChallengeBack) {
  setBoss(1, 1);
  const Value anns = begin(ann), bobs = begin(bob);
  EXPECT_EQ(anns["counterFactor"], 0.5);
  EXPECT_TRUE(end(ann, Battles::playAutomatically(anns)).data["killed"].isOn());
  EXPECT_TRUE(end(bob, Battles::playAutomatically(bobs)).data["killedByOther"].isOn());
  const Value state = ask(bob, 42101).data;
  EXPECT_EQ(state["currPoint"], parseJson(R"({"id":"ClubBoss3","hpPct":10000})"));
  EXPECT_EQ(state["challengeTimes"]["value"], 3);
  EXPECT_TRUE(state["joinHeros"].empty());
}

TEST_F(ClubBossServerTest, ABattleExpiresWithTimeOrMembership) {
  const Value anns = begin(ann), bobs = begin(bob);
  moveTo(bob, "townClub_9");
  EXPECT_EQ(end(bob, Battles::playAutomatically(bobs)).data["battleExpired"], 1);
  wait(3 * kHour + 1);
  EXPECT_EQ(end(ann, Battles::playAutomatically(anns)).data["battleExpired"], 0);
}

TEST_F(ClubBossServerTest, AProgressRewardIsDueOnlyBeyondItsMark) {
  const Value box = parseJson(R"({"pointId":"ClubBoss2","index":1})");
  const int64_t atMark = BossChain::getFullHealth("ClubBoss2") * 7 / 10;
  setBoss(1, atMark);
  EXPECT_EQ(ask(ann, 42107, box).resCode, GS_NOT_DONE);
  EXPECT_FALSE(ask(ann, 42108).data["reward"].empty()) << "all rewards for the first boss must be due";
  EXPECT_EQ(ask(ann, 42108).resCode, GS_NOT_DONE);
  setBoss(1, atMark * 999 / 1000);
  EXPECT_EQ(ask(ann, 42107, box).resCode, GS_SUCCESS);
  EXPECT_EQ(ask(ann, 42107, box).resCode, GS_TAKEN_ALREADY);
}

TEST_F(ClubBossServerTest, ChangingClubsPaysNothingTwiceAndTheRestComesByMail) {
  const Value first = Value::map({{"pointId", "ClubBoss1"}});
  const Value firstPass = ask(ann, 42106, first).data["reward"];
  moveTo(ann, "townClub_5");
  wait(kDay + 1);
  EXPECT_TRUE(ask(ann, 42101).data["passedPoints"].has("ClubBoss1"));
  EXPECT_EQ(ask(ann, 42106, first).resCode, GS_TAKEN_ALREADY);

  waitForNextRun("ClubBoss");
  EXPECT_EQ(countMailsOf(ann, "ClubBossLeft"), 1);
  EXPECT_EQ(ask(ann, 42101).data["currPoint"], parseJson(R"({"id":"ClubBoss1","hpPct":10000})"));
  wait(2 * kDay);
  const Value secondPass = ask(ann, 42106, first).data["reward"];
  EXPECT_LT(secondPass.size(), firstPass.size());
  EXPECT_FALSE(secondPass.empty());
}

TEST_F(ClubBossServerTest, WhatTheBossesOweFollowsWhoIsPutOut) {
  const Value owed = ask(ann, 42108).data["reward"];
  // The same letter may also hold rewards of the club's tasks.
  const auto holdsOwed = [&](const auto& mail) {
    return std::ranges::all_of(owed.items(), [&](const Value& reward) {
      return std::ranges::any_of(mail.value["rewards"].items(), [&](const Value& one) {
        return one["code"] == reward["code"] && one["amount"].asInt() >= reward["amount"].asInt();
      });
    });
  };
  for (const auto& [who, letters] : {std::pair{&ann, 0}, {&bob, 1}}) {
    moveTo(*who, "");
    const Value mails = Mail::list(*who);
    EXPECT_EQ(std::ranges::count_if(mails.entries(), holdsOwed), letters);
  }
}

TEST_F(ClubBossServerTest, TownsfolkFellAboutFiveAWeekButNeverTheLast) {
  const int64_t weekEnd = Calendar::now(*server, "ClubBoss").runEnd - 1;
  setBoss(7, BossChain::getFullHealth("ClubBoss8") / 9);
  attempt([&] {
    EXPECT_NEAR(BossChain(club("townClub_7"), weekEnd).describe()["passedPoints"].size(), 5, 1);
    EXPECT_EQ(BossChain(club(), weekEnd).getHpPct("ClubBoss8"), 1000);
  });
}
