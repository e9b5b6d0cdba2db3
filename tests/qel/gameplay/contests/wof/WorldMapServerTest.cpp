#include <algorithm>
#include <array>
#include <deque>
#include <set>

#include "qel/base/config/ConfigReader.h"
#include "qel/rules/wof/WOFAtlas.h"
#include "qel/rules/wof/WOFKinds.h"
#include "server/features/contests/wof/MapForce.h"
#include "server/features/contests/wof/MapLand.h"
#include "server/features/contests/wof/MapTasks.h"
#include "server/features/heroes/hero/Heroes.h"
#include "server/world/Mail.h"
#include "tests/support/PlayingTest.h"

namespace {

constexpr int64_t kHour = 3600;

class MapRulesTest : public PlayingTest {
 protected:
  using PlayingTest::PlayingTest;

  void enter() { ASSERT_EQ(ask(42701, Value::map({{"playMode", "1"}})).resCode, GS_SUCCESS); }
  void wait(int64_t seconds) {
    server->shiftClock(seconds);
    ask(42706);
  }
  MapLand land() { return MapLand(player()); }
  int attack(WOFCell cell, int team = 1) {
    return ask(42707, Value::map({{"teamIndex", team}, {"targetPos", cell.toValue()}})).resCode;
  }
  Value lastReport() { return ask(42713).data["reports"][0]; }
};

class MapNewcomerTest : public MapRulesTest {
 protected:
  MapNewcomerTest() : MapRulesTest({{"level", 10}}) {
    server->perform([this] {
      for (const char* heroId : {"H001", "H003", "H006", "H008"}) Heroes::raiseTo(player(), heroId, 10);
    });
    enter();
  }
};

class MapChampionTest : public MapRulesTest {
 protected:
  MapChampionTest() : MapRulesTest(kVeteran, {{"level", 100}}) {
    enter();
    ask(42709, Value::map({{"teamIndex", 1}, {"targetPos", WOFAtlas::get().getHome().toValue()}}));
    server->perform([this] {
      for (const std::string& heroId : MapForce(player()).getHeroIds(1)) Heroes::raiseTo(player(), heroId, 100, 2);
    });
    wait(60);
  }

  // Researches and unlocks whatever the player can afford.
  void researchAndUnlock() {
    for (const char* techId : {"Attack", "Defence"}) ask(42719, Value::map({{"techId", techId}}));
    for (const std::string& id : ConfigReader::getKeysOfTable("WOFArea")) ask(42711, Value::map({{"areaId", id}}));
    const auto unlock = [this](const char* id) { ask(42712, Value::map({{"rangeId", id}})); };
    std::ranges::for_each(std::array{"Range1_2", "Range1_3", "Range2_3", "Range3_3", "Range4_3"}, unlock);
  }
  // Returns the first cell on the shortest open way from the player's land to the goal, or std::nullopt if there is no
  // way.
  std::optional<WOFCell> findStepTo(WOFCell goal) {
    const WOFAtlas& atlas = WOFAtlas::get();
    std::set<WOFCell> seen{goal};
    for (std::deque<WOFCell> front{goal}; !front.empty(); front.pop_front()) {
      if (!land().isOpen(front.front()) || !atlas.isPassable(front.front())) continue;
      if (land().bordersOwnLand(front.front())) return front.front();
      for (const WOFCell next : WOFGetNeighbours(front.front(), atlas.getDimension()))
        if (seen.insert(next).second) front.push_back(next);
    }
    return {};
  }
  void conquer(WOFCell goal) {
    constexpr int kMostMarches = 30;
    for (int i = 0; i < kMostMarches && !land().owns(goal); ++i) {
      researchAndUnlock();
      if (const auto step = findStepTo(goal)) {
        ASSERT_EQ(attack(*step), GS_SUCCESS) << step->x << ',' << step->y;
      }
      wait(kHour);
      ask(42705, Value::map({{"teamIndex", 1}}));
    }
    ASSERT_TRUE(land().owns(goal)) << goal.x << ',' << goal.y;
  }
};

}  // namespace

TEST_F(MapNewcomerTest, TheRulesOpenByThemselvesOnce) {
  for (const char* top : {"SpStageRuleView", "wofSingleMainView"}) {
    tapAndWait("entries.worldMap");
    EXPECT_TRUE(playUntil([this, top] { return topView() == top; })) << topView();
    if (topView() == "SpStageRuleView") pressBack();
    step(0.5);
    tapAndWait("topinfo_node.main.back_btn");
  }
}

TEST_F(MapNewcomerTest, HisFirstCellCostsTerritoryAndYieldsForTwelveHoursAtMost) {
  const int64_t territory = count("Territory");
  ASSERT_EQ(attack({5, 4}), GS_SUCCESS);
  wait(60);
  ASSERT_TRUE(land().owns({5, 4}));
  EXPECT_EQ(count("Territory"), territory - 1);
  EXPECT_GT(lastReport()["hpLost"].asInt(), 0);

  const int64_t forage = count("IR_Forage");
  wait(2 * kHour);
  EXPECT_EQ(count("IR_Forage"), forage + 2 * 60);
  wait(40 * kHour);
  EXPECT_EQ(count("IR_Forage"), forage + 14 * 60);
}

TEST_F(MapNewcomerTest, ALostFightTakesNothingAndInjuresTheFallen) {
  server->perform([this] {
    for (const std::string& heroId : MapForce(player()).getHeroIds(1)) MapForce(player()).setHp(heroId, 10);
  });
  ASSERT_EQ(attack({5, 4}), GS_SUCCESS);
  wait(31);
  EXPECT_FALSE(land().owns({5, 4}));
  EXPECT_FALSE(lastReport()["win"].isOn());
  EXPECT_EQ(attack({5, 4}), WOFCode::kTeamBusy);
  wait(60);
  EXPECT_EQ(attack({5, 4}), GS_SUCCESS);
}

TEST_F(MapChampionTest, AMarchIsRecalledInTimeAndOnce) {
  constexpr WOFCell kTarget{7, 4};
  const auto recall = [this](const Value& march) { return ask(42714, Value::map({{"taskId", march["id"]}})).resCode; };
  const auto findMarch = [this] { return MapTasks(player()).find(WOFScheduleTaskType::kExpedition).at(0); };
  ASSERT_EQ(attack(kTarget), GS_SUCCESS);
  wait(5);
  const Value recalled = findMarch();
  EXPECT_EQ(recall(recalled), GS_SUCCESS);
  EXPECT_EQ(recall(recalled), WOFCode::kNoSuchTask);
  EXPECT_EQ(attack(kTarget), WOFCode::kTeamBusy) << "the recalled team must still be on its way home";
  wait(6);
  EXPECT_FALSE(land().owns(kTarget));

  ASSERT_EQ(attack(kTarget), GS_SUCCESS);
  wait(11);
  EXPECT_EQ(recall(findMarch()), WOFCode::kTooLateToRecall);
  wait(60);
  EXPECT_TRUE(land().owns(kTarget));
}

TEST_F(MapChampionTest, RefusesOrdersThatNoTeamCanCarryOut) {
  expectRefusals({
      {"his own land", 42707, R"({"teamIndex":1,"targetPos":[5,3]})", WOFCode::kOwnAlready},
      {"beyond his border", 42707, R"({"teamIndex":1,"targetPos":[2,7]})", WOFCode::kOutOfReach},
      {"under the fog", 42707, R"({"teamIndex":1,"targetPos":[20,21]})", WOFCode::kUnderFog},
      {"a locked team", 42707, R"({"teamIndex":5,"targetPos":[7,4]})", WOFCode::kTeamLocked},
      {"nothing to find", 42708, R"({"teamIndex":1,"targetPos":[5,3]})", WOFCode::kNoItem},
      {"where it stands", 42709, R"({"teamIndex":1,"targetPos":[3,3]})", WOFCode::kThereAlready},
      {"no fort there", 42709, R"({"teamIndex":1,"targetPos":[5,3]})", WOFCode::kNotOwn},
      {"a hero of the other team", 42718,
       R"({"teamsJson":{"1":{"waves":[{"1":"H001"}]},"2":{"waves":[{"1":"H001"}]}}})", WOFCode::kHeroInOtherTeam},
      {"research under way", 42719, R"({"techId":"Yield"})", WOFCode::kTechQueueFull},
      {"a fort on a fort", 42717, R"({"buildingId":"Fort","targetPos":[6,4],"buildingName":"Twin"})",
       WOFCode::kNotPlain},
      {"the home given up", 42710, R"({"pos":[3,3]})", WOFCode::kNotPlain},
  });
}

TEST_F(MapChampionTest, ATownsmansFortIsDefendedByHimAndRazed) {
  constexpr WOFCell kCamp{15, 3};
  ASSERT_NO_FATAL_FAILURE(conquer({9, 3}));
  const std::string townsman = land().getOwner(kCamp);
  ASSERT_TRUE(land().hasFort(kCamp));
  researchAndUnlock();
  server->perform([&] { land().take({14, 2}); });
  ASSERT_EQ(attack(kCamp), GS_SUCCESS);
  wait(kHour);
  EXPECT_EQ(lastReport()["rival"]["rid"], townsman);
  EXPECT_EQ(land().owns(kCamp), lastReport()["win"].isOn());
  server->perform([&] { land().take(kCamp); });
  EXPECT_FALSE(land().hasFort(kCamp));
}

TEST_F(MapChampionTest, ASeasonIsWonWithWhatTheMapGives) {
  for (const WOFCell boss : {WOFCell{9, 3}, {19, 8}, {8, 19}, {20, 21}}) ASSERT_NO_FATAL_FAILURE(conquer(boss));
  wait(28 * 24 * kHour);
  const Value mails = Mail::list(player());
  EXPECT_TRUE(std::ranges::any_of(mails.entries(),
                                  [](const Value::Entry& mail) { return mail.value["customData"]["bosses"] == 4; }));
}
