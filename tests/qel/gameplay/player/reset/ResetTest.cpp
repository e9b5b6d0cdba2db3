#include "qel/gameplay/campaign/stage/controller/StageSystem.h"
#include "qel/gameplay/campaign/stage/model/BaseStagePoint.h"
#include "qel/gameplay/challenges/equipStage/controller/EquipStageSystem.h"
#include "qel/gameplay/clubs/club/controller/ClubSystem.h"
#include "qel/gameplay/clubs/clubBoss/controller/ClubBossSystem.h"
#include "qel/gameplay/contests/arena/controller/ArenaSystem.h"
#include "qel/gameplay/social/chat/controller/ChatSystem.h"
#include "qel/gameplay/social/rank/controller/RankSystem.h"
#include "qel/gameplay/trade/recruit/controller/RecruitSystem.h"
#include "qel/rules/RankType.h"
#include "server/world/Calendar.h"
#include "server/world/Count.h"
#include "tests/support/PlayingTest.h"

class ResetTest : public PlayingTest {
 protected:
  ResetTest() : PlayingTest(kVeteran) {}
};

// Up to 15 seconds after five o'clock, the game asks what has started over. The player may have gone on playing by
// then.
TEST_F(ResetTest, ANewDayFillsUpAllButWhatItsFirstSecondsUse) {
  const std::string worship = std::to_string(RankType::kWorshipped[0]);
  struct Case {
    const char *count, *subKey;
    Callback<int64_t()> getShown;
  };
  const Case cases[] = {
      {"ArenaChallenge", "", [this] { return system<ArenaSystem>().getChallengeTime(); }},
      {"ClubBossChallenge", "", [this] { return 3 - system<ClubBossSystem>().getDailyCount(); }},
      {"ClubDonation", "", [this] { return system<ClubSystem>().getClub()->getCurDonateCount(); }},
      {"DateBattle", "", [this] { return system<ChatSystem>().getPaidDatesLeft(); }},
      {"DrawCard_GoldFree", "", [this] { return system<RecruitSystem>().getPool("DrawCard_Gold_1").getFreeTimes(); }},
      {"ElitePoint", "EM01P01", [this] { return system<StageSystem>().getPointById("EM01P01")->getChallengeTimes(); }},
      {"EquipStage", "", [this] { return system<EquipStageSystem>().getLeftTimes(); }},
      {"RankWorship", worship.c_str(),
       [this] {
         return system<RankSystem>().getRankModel()->getRankListByType(RankType::kWorshipped[0])->getLeaveWorshipNum();
       }},
  };
  const auto useOneOfEach = [&] {
    for (const Case& one : cases)
      if (Count count(player(), one.count, one.subKey); count.getLeft() > 0) count.use();
  };
  for (const bool playsOn : {false, true}) {
    useOneOfEach();
    const int asked = server.countAsked(10601);
    server->shiftClock(Calendar::now(*server, "Day").end + 1 - server->now());
    if (playsOn) useOneOfEach();
    ASSERT_TRUE(playUntil([&] { return server.countAsked(10601) > asked; }));
    waitForServer();
    for (const Case& one : cases)
      EXPECT_EQ(one.getShown(), Count(player(), one.count, one.subKey).getLeft())
          << one.count << (playsOn ? ", used after the reset" : "");
  }
}
