#include "database/DataReader.h"
#include "engine/stage/StageProbe.h"
#include "foundation/Json.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/gameplay/social/rank/controller/RankSystem.h"
#include "qel/gameplay/social/rank/model/RankRecord.h"
#include "server/core/Call.h"
#include "server/features/heroes/collection/Collection.h"
#include "server/features/social/rank/SchoolGoals.h"
#include "server/player/StrengthOf.h"
#include "server/world/Calendar.h"
#include "tests/support/PlayingTest.h"

class RankTest : public PlayingTest {
 protected:
  RankTest() : PlayingTest(kVeteran) {}
  RankList& list(int rankType) { return *system<RankSystem>().getRankModel()->getRankListByType(rankType); }
  void pullPastTheEnd() {
    auto& table = dynamic_cast<LuaTableView&>(*node("page.list").getChildren()[0]);
    table.setContentOffset({0, 0});
    const Vec2 from = table.convertToWorldSpace({300, 40});
    StageProbe::drag(from, from + Vec2{0, 300});
    waitForServer();
  }
};

TEST_F(RankTest, ThePlayerPagesOnAndWorshipsOnceADay) {
  tapAndWait("entries.ranks");
  ASSERT_EQ(list(RankType::kCombat).getRecordCount(), 20);
  step(1);
  takePicture("ranks");
  server->perform([&] { Board(*server, RankType::kCombat).add(rid(), 1000); });
  const std::string before = text("page.own");
  pullPastTheEnd();
  EXPECT_EQ(list(RankType::kCombat).getRecordCount(), 40);
  EXPECT_NE(text("page.own"), before) << "the player's own row must show the new rank";

  const int64_t energy = count("IR_Power");
  tapAndWait("page.first.btn_worship");
  pressBack();
  EXPECT_EQ(count("IR_Power"), energy + 5);
  EXPECT_EQ(text("page.first.txt_worship"), "Worshipped 1 time");
  EXPECT_FALSE(isShown("page.first.btn_worship"));
  expectRefusals({
      {"twice", 42502, R"({"rankType":1})", GS_NONE_LEFT_TODAY},
      {"a board without worship", 42502, R"({"rankType":22})", GS_WRONG_PARAMETERS},
      {"no such board", 42501, R"({"rankType":3,"start":1,"end":20})", GS_WRONG_PARAMETERS},
      {"a part of a board without parts", 42501, R"({"rankType":22,"subId":"x","start":1,"end":20})",
       GS_WRONG_PARAMETERS},
      {"an invented run", 42501, R"({"rankType":1,"subId":"999999","start":1,"end":20})", GS_WRONG_PARAMETERS},
      {"an invented point", 42501, R"({"rankType":33,"subId":"x","start":1,"end":20})", GS_WRONG_PARAMETERS},
      {"too many rows", 42501, R"({"rankType":1,"start":1,"end":51})", GS_WRONG_PARAMETERS},
      {"a goal that nobody has reached", 42504, R"({"id":"NanHai5"})", GS_NOT_DONE},
  });
  server->shiftClock(86400);
  EXPECT_TRUE(playUntil([&] { return isShown("page.first.btn_worship"); }));
}

TEST_F(RankTest, ABoardThatWasEmptiedHasNobodyToWorship) {
  RankSystem& ranks = system<RankSystem>();
  const auto calls = [&] {
    ranks.requestRankData(RankType::kMythDp, 1, 20);
    waitForServer();
    return ranks.hasRedPointByRankType(RankType::kMythDp);
  };
  server->shiftClock(Calendar::now(*server, "Play_Contest").nextRunStart + 86400 - server->now());
  EXPECT_TRUE(calls());
  server->shiftClock(Calendar::now(*server, "Play_Contest").end + 60 - server->now());
  EXPECT_FALSE(calls());
}

// Food for a hero is stored in the collection and not in the hero's record, and this hero isn't in the team. The boards
// must notice it all the same.
TEST_F(RankTest, AGrowthShowsOnTheBoardsAtOnce) {
  const std::vector<std::string> ids = strengthOf(player())->getHeroIdsByCombat();
  const auto weakest = std::find_if(ids.rbegin(), ids.rend(), [](const std::string& id) {
    return DataReader::getDataByNameIdAndKey("HeroBase", id, "School") == "School_3";
  });
  const auto scores = [&] {
    return std::pair(Board(*server, RankType::kSchoolBeiQing).find(rid())->score,
                     Board(*server, RankType::kHeroCombat).find(rid())->score);
  };
  const auto before = scores();
  server->perform([&] { Collection::serveFoods(player(), *weakest, 1); });
  const auto fed = scores();
  EXPECT_GT(fed.first, before.first);
  EXPECT_EQ(fed.second, before.second);
  server->perform([&] { player().add("sect.catalog.level", 1); });
  EXPECT_GT(scores().first, fed.first);
  EXPECT_GT(scores().second, fed.second);
  server->perform([&] { player().set("teamBook.1.waves", Value::list({Value::map({{"4", *weakest}})})); });
  EXPECT_EQ(Board(*server, RankType::kCombat).find(rid())->score, player()["combat"].asInt());
}

TEST_F(RankTest, TheClubTabListsClubsAndOpensTheirCards) {
  system<RankSystem>().tryEnter(Value::map({{"tabType", kTabRankIndex::kClub}}));
  waitForServer();
  const auto* own = list(RankType::kClub).getSelfRecord<ClubRankRecord>();
  ASSERT_TRUE(own);
  EXPECT_EQ(own->getClubId(), player()["playerClub"]["clubId"].asText());
  EXPECT_EQ(list(RankType::kClub).getRecordByRank<ClubRankRecord>(own->getRank())->getClubName(), own->getClubName());
  step(1);
  tapAndWait("page.first.figure");
  EXPECT_EQ(topView(), "ClubInfoTipView");
}

TEST_F(RankTest, AGoalOfTheSchoolRankingIsCollectedOnce) {
  tapAndWait("entries.ranks");
  tapAndWait("btn_school");
  step(1);
  takePicture("school-rank-adventure");
  tapAndWait("tabs.3");
  EXPECT_TRUE(isShown("page.header.txt_4"));
  step(1);
  takePicture("school-rank");
  tapAndWait("page.first.box");
  const int64_t diamonds = count("IR_Diamond");
  tapAndWait("main.list.0.btn_claim");
  pressBack();
  takePicture("school-rank-goals");
  EXPECT_EQ(count("IR_Diamond"), diamonds + 10);
  EXPECT_EQ(ask(42504, Value::map({{"id", "BeiQing1"}})).resCode, GS_TAKEN_ALREADY);
  pressBack();

  server->answer(42501, [](Call&) -> Value { throw Refusal{GS_NOT_OPEN}; });
  tapAndWait("tabs.5");
  EXPECT_TRUE(isShown("tabs.3.pressed"));
  EXPECT_FALSE(isShown("tabs.5.pressed"));
}

TEST_F(RankTest, AGoalThatWasReachedBeforeTheLoginCallsUntilItIsTaken) {
  constexpr int kSchool = RankType::kSchoolNanHai;
  const auto calls = [&] {
    logInAgain();
    return system<RankSystem>().hasSchoolRankRedPointByType(kSchool);
  };
  for (const char* goal : {R"({"id":"NanHai1"})", R"({"id":"NanHai2"})"}) {
    EXPECT_TRUE(calls()) << "the red dot must be lit until the player takes " << goal;
    EXPECT_EQ(ask(42504, parseJson(goal)).resCode, GS_SUCCESS);
  }
  EXPECT_FALSE(calls());
  server->perform([&] { SchoolGoals::noteScore(*server, kSchool, "town_1", 200'000); });
  EXPECT_TRUE(calls());
}

TEST_F(RankTest, TheTownsfolkLeaveTheLastTwoGoalsOfEachSchool) {
  for (const int school : {54, 55, 56, 57}) {
    const Value goals = ask(42503, Value::map({{"rankType", school}})).data["goals"];
    EXPECT_EQ(goals[2]["players"].size(), 5u) << "board " << school;
    EXPECT_EQ(goals[3]["players"].size(), 0u)
        << "board " << school << ": the best has " << Board(*server, school).findAt(1)->score;
  }
}

TEST(RankRecordTest, ALaterRowChangesOnlyWhatItCarries) {
  const auto arena = make<ArenaRankRecord>();
  arena->synchronize(
      parseJson(R"({"rank":3,"slogan":"hi","defWinRate":0.456,"online":true,"avatar":"A","avatarId":"B"})"));
  arena->synchronize(parseJson(R"({"rank":0,"slogan":false,"defWinRate":0,"online":false})"));
  EXPECT_EQ(arena->getRank(), 0);
  EXPECT_EQ(arena->getSlogan(), "hi");
  EXPECT_EQ(arena->getDefWinRate(), "45%");
  EXPECT_EQ(arena->getOnline(), false);
  EXPECT_EQ(arena->getAvatarId(), "B");

  const auto club = make<MythClubRankRecord>();
  club->synchronize(parseJson(R"({"nickname":"x","value":7,"online":1,"isApply":0})"));
  club->synchronize(parseJson(R"({"online":false})"));
  EXPECT_EQ(club->getNickName(), "");
  EXPECT_EQ(club->getCombat(), 7);
  EXPECT_EQ(club->getValue(), 7);
  EXPECT_EQ(club->getIsOnline(), ClubMemberOnLineState::kOnline);
  EXPECT_EQ(club->getApplayState(), ApplyClubState::kNone);
}
