#include <gmock/gmock.h>

#include "foundation/Json.h"
#include "qel/rules/PeakBattleRules.h"
#include "server/features/contests/peakBattle/PeakSeason.h"
#include "server/features/heroes/hero/Heroes.h"
#include "server/player/Deeds.h"
#include "server/player/StrengthOf.h"
#include "server/world/Count.h"
#include "server/world/Townsfolk.h"
#include "tests/support/WorldTest.h"

// Tests begin on a Saturday.
class PeakBattleServerTest : public WorldTest {
 protected:
  Record& climber(const std::string& account) {
    Record& player = person(account, {{"level", 20}});
    attempt([&] {
      for (const char* hero : {"H001", "H002"})
        if (!Heroes::owns(player, hero)) Heroes::give(player, hero);
    });
    return player;
  }
  std::string match(Record& player) { return server->ask(player.getId(), 15802).data["displayer"]["rid"].asText(); }
  int fight(Record& player, const std::string& rivalId, const char* waves = R"({"1":"H001"})") {
    const Value team = Value::map({{"waves", parseJson(waves)}});
    return server->ask(player.getId(), 15805, Value::map({{"rivalId", rivalId}, {"team", team}})).resCode;
  }
  int loseOnce(Record& player, const char* waves) {
    match(player);
    attempt([&] { player.set("playerTopBattle.rival.rid", Townsfolk::getAll().back().rid); });
    return fight(player, Townsfolk::getAll().back().rid, waves);
  }

  Record& ann = climber("Ann");
};

TEST_F(PeakBattleServerTest, OnlyTheMatchedRivalIsFoughtWithRestedHeroesWhileMarksAreLeft) {
  using namespace PeakBattleRules;
  EXPECT_EQ(fight(ann, Townsfolk::getAll()[0].rid), kNotMatched);
  const std::string rival = match(ann);
  EXPECT_EQ(fight(ann, rival, R"({"7":"H001"})"), GS_WRONG_TEAM);
  EXPECT_EQ(fight(ann, rival, R"({"1":"H001","2":"H001"})"), GS_WRONG_TEAM);
  attempt([&] { Count(ann, "TopBattleHero", "H001").use(2); });
  EXPECT_EQ(loseOnce(ann, R"({"1":"H001"})"), GS_SUCCESS);
  EXPECT_EQ(fight(ann, Townsfolk::getAll().back().rid), kNotMatched) << "a match must allow only one fight";
  EXPECT_EQ(loseOnce(ann, R"({"1":"H001"})"), kHeroUsedUp);
  for (int i = 0; i < 2; ++i) EXPECT_EQ(loseOnce(ann, R"({"1":"H002"})"), GS_SUCCESS);
  EXPECT_EQ(ann["playerTopBattle"]["score"], 0);
  EXPECT_EQ(server->ask(ann.getId(), 15802).resCode, kMarksSpent);

  server->shiftClock(PeakSeason::now(*server).end - server->now() - 300);
  EXPECT_EQ(server->ask(ann.getId(), 15802).resCode, GS_WRONG_TIME) << "the time for battles must be over by now";
  server->shiftClock(12 * kHour);
  EXPECT_EQ(server->ask(ann.getId(), 15802).resCode, GS_WRONG_TIME) << "no match may begin on a Monday";
}

TEST_F(PeakBattleServerTest, APersonIsMetOnceADayAndLosesNothing) {
  Record& bob = climber("Bob");
  fight(bob, match(bob));
  const Value before = bob["playerTopBattle"];
  ASSERT_EQ(match(ann), bob.getId());
  EXPECT_EQ(fight(ann, bob.getId()), GS_SUCCESS);
  EXPECT_EQ(bob["playerTopBattle"], before);
  EXPECT_TRUE(Townsfolk::isOne(match(ann)));
  server->shiftClock(kDay);
  EXPECT_EQ(match(ann), bob.getId());
}

TEST_F(PeakBattleServerTest, WhoHasNoPointsMeetsWeakerOnesWhoCanFight) {
  attempt([&] {
    for (const char* hero : {"H001", "H002", "H003", "H004"}) Heroes::raiseTo(ann, hero, 20, 3);
  });
  const int64_t own = getFullCombat(ann);
  for (int i = 0; i < 10; ++i) {
    EXPECT_THAT(server.player(match(ann))["combat"].asInt(), testing::AllOf(testing::Ge(own / 2), testing::Le(own)));
    attempt([&] { ann.erase("playerTopBattle.rival"); });
  }
}

TEST_F(PeakBattleServerTest, ASeasonPaysOnceHalvesTheScoreAndGrantsItsPrivilegeForOneWeek) {
  fight(ann, match(ann));
  attempt([&] {
    Deeds::note(ann, "peakFought", 2);
    PeakSeason::setScore(ann, 421);
  });
  // Days and events also end meanwhile, and send letters that don't count here.
  const auto countMails = [&] {
    const Value all = Mail::list(ann);
    return std::ranges::count_if(all.entries(), [](const auto& mail) {
      const std::string kind = mail.value["mailConfigId"].asText();
      return kind.starts_with("TopBattle") || kind == "SeasonTasks";
    });
  };
  const auto mails = countMails();
  const int64_t challenges = Count(ann, "SpStageGold").getLimit();
  server->shiftClock(3 * kDay);
  server->ask(ann.getId(), 15807);
  EXPECT_EQ(countMails(), mails + 3)
      << "there must be a letter each for the tier, the place and the task that wasn't claimed";
  EXPECT_EQ(ann["playerTopBattle"]["score"], 210);
  EXPECT_EQ(ann["playerTopBattle"]["topBattleId"], "Top_Battle_Rank_4");
  EXPECT_EQ(Count(ann, "SpStageGold").getLimit(), challenges + 1) << "the tier's privilege must add a challenge";
  EXPECT_EQ(ann["taskCenter"]["Peak_Fights3"]["taskValues"]["0"]["currentValue"], 0);

  server->shiftClock(14 * kDay);
  server->ask(ann.getId(), 15801);
  EXPECT_EQ(countMails(), mails + 3) << "a player who hasn't fought must not be paid";
  EXPECT_EQ(ann["playerTopBattle"]["score"], 52);
  EXPECT_EQ(Count(ann, "SpStageGold").getLimit(), challenges);
}

TEST_F(PeakBattleServerTest, StreaksAndStrongerRivalsCount) {
  using namespace PeakBattleRules;
  const std::pair<ScoreChange, int64_t> cases[] = {{rateWin(0, false), 20},
                                                   {rateWin(2, false), 30},
                                                   {rateWin(9, true), 45},
                                                   {rateLoss(false), -10},
                                                   {rateLoss(true), -5}};
  for (const auto& [change, sum] : cases) EXPECT_EQ(change.getSum(), sum);
}
