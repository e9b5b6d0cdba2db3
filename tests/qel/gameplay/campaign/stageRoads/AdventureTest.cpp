/*
 * Covers the adventure, where each point has three bosses to beat one after another and a box
 * fills with goods by the hour, faster with each boss beaten. Some tests ask the server directly
 * and others go through the screens after openAdventure(), but both work on the same player. Time
 * passes by shiftClock(), so hours need no waiting. The guides are tested by following their
 * lights, after all other guides have been marked as done.
 */
#include "foundation/Json.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/campaign/stage/adventure/AdventureStage.h"
#include "qel/gameplay/campaign/stage/adventure/AdventureSystem.h"
#include "server/battle/Battles.h"
#include "server/features/campaign/adventure/Adventure.h"
#include "server/features/campaign/adventure/AdventureBox.h"
#include "server/features/heroes/hero/Heroes.h"
#include "server/player/Inventory.h"
#include "tests/qel/gameplay/campaign/stage/CampaignTest.h"

// Has a player who has just reached the adventure, with four heroes.
class AdventureTest : public CampaignTest {
 protected:
  static constexpr int64_t kHour = 3600;

  // Level 7 is the lowest that opens the adventure: at level 6 the call for friends is refused, as
  // Refusals shows.
  AdventureTest() : CampaignTest({{"level", 7}}) {
    server->perform([&] {
      for (const char* hero : {"H001", "H003", "H006", "H008"}) Heroes::raiseTo(player(), hero, 7);
      player().set("teamBook.1.waves", parseJson(R"([{"2":"H003","4":"H001","5":"H006","6":"H008"}])"));
      Inventory::give(player(), "IR_Diamond", 100);
    });
  }

  // Beats this many bosses. The first one brings 100 gold an hour, and the second 10 more.
  void beatBosses(int count) {
    // The count is the total at the first point, and not a number to add: beatBosses(2) after
    // beatBosses(1) means one boss more. The box is renewed right after, so that the hours before
    // are paid at the old rate and those after at the new one.
    server->perform([&] {
      Campaign::passUpTo(player(), "AM01P01", count);
      AdventureBox::renew(player());
    });
  }
  // Asks for the operation and returns how much gold it brought, measured on the player and not
  // read from the answer.
  int64_t takeGold(int operation, const Value& params = {}) {
    const int64_t before = count("IR_Gold");
    EXPECT_EQ(ask(operation, params).resCode, GS_SUCCESS);
    return count("IR_Gold") - before;
  }
  void openAdventure() {
    logInAgain();
    tap("adventure_btn");
    step(0.5);
  }
  void skipGuidesBut(std::string_view guide) {
    // Marks every guide but the named one as done, so that no other can put its lights in the way.
    // The client reads these marks when it logs in, so the login has to follow them, and the
    // guides are allowed only then.
    server->perform([&] {
      for (const auto& [id, record] : ConfigReader::getDataTable("Guide").entries())
        if (id != guide) player().set({"customData", "guide#" + id}, true);
    });
    logInAgain();
    allowGuides();
  }
  // Follows a guide for this many steps. Each light must come by itself after the tap before, and
  // the message tells at which one the guide stopped.
  void tapLights(int count) {
    for (int i = 0; i < count; ++i) {
      ASSERT_TRUE(playUntil([this] { return findLight() != nullptr; })) << "light " << i + 1 << " doesn't come\n"
                                                                        << screen();
      step(0.5);
      tapLight();
      step(0.2);
    }
  }
};

TEST_F(AdventureTest, TheGuideLeadsThroughBossFriendsAndBox) {
  skipGuidesBut("adventureGuide");
  playAutomatically();
  tapLights(7);
  ASSERT_TRUE(watchUntil("StageWinView"));
  step(3);
  // The first condition stands for the first boss, who is beaten, and the second is still open.
  // The player therefore gets one star for the point.
  EXPECT_EQ(text("con1.win.txt_condition"), "Mudfoot");
  EXPECT_TRUE(isShown("con2.lose"));
  leaveWinScreen();
  EXPECT_EQ(player().get("saStages.points.AM01P01.stars"), 1);

  // Counted before the friends are called, so the 10 diamonds below are the cost of the call and
  // the early opening together.
  const int64_t diamonds = count("IR_Diamond");
  tapLights(2);
  closeRewards();
  EXPECT_EQ(player().get("timeRecords.adCallFriendtime"), 1);

  const int64_t gold = count("IR_Gold");
  tapLights(3);
  closeRewards();
  EXPECT_EQ(count("IR_Gold"), gold + 100);
  EXPECT_EQ(count("IR_Diamond"), diamonds - 10) << "only opening the box early must cost diamonds, not the call";
  tapLights(1);
  waitForServer();
  EXPECT_TRUE(guides().isSaved("adventureGuide"));
  EXPECT_TRUE(isShown("M01P01"));
  EXPECT_EQ(server.countAsked(10416), server.countAsked(10417));
}

TEST_F(AdventureTest, TheGuideGoesOnAfterARefusedCall) {
  beatBosses(1);
  server->perform([&] { player().set({"customData", "guide#guide_enter_adventureStage"}, true); });
  // The call is refused, yet the guide must go on to the box and not wait for friends who never
  // come.
  server->answer(10420, [](Call&) -> Value { throw Refusal{GS_NOT_OPEN}; });
  skipGuidesBut("adventureGuide");
  tapLights(4);
  EXPECT_EQ(topView(), "adventureBoxView");
}

TEST_F(AdventureTest, WhoComesByTheTabIsShownTheFriends) {
  skipGuidesBut("adventureAssaultGuide");
  openMap();
  EXPECT_TRUE(isShown("tab_4.newAnim"));
  tap("tab_4");
  EXPECT_FALSE(isShown("tab_1"));
  tapLights(1);
  EXPECT_EQ(topView(), "adventureCallPeopleView");
}

TEST_F(AdventureTest, ADoubleClickOnTheWayBackOpensNothingOnTheMap) {
  openAdventure();
  // The first click leaves the adventure. The second lands at the same place on the map and must
  // not open anything there.
  doubleClick(node("btn_back").getWorldBox().middle());
  step(0.5);
  EXPECT_TRUE(isShown("tab_1"));
  EXPECT_EQ(topView(), "stageView");
}

TEST_F(AdventureTest, TheBoxFillsByTheServersClockAndPaysOnce) {
  beatBosses(1);
  server->shiftClock(2 * kHour);
  // Two hours have passed with one boss and one more will pass with two, so the box must hold 2 ×
  // 100 + 110 = 310 gold.
  beatBosses(2);
  server->shiftClock(kHour);
  EXPECT_EQ(takeGold(10418), 2 * 100 + 110);
  // The box was emptied just now. A client that claims to be eight hours ahead must get nothing,
  // because the server goes by its own clock.
  EXPECT_EQ(ask(10418, Value::map({{"now", server->now() + 8 * kHour}})).resCode, 50706);

  // The box stops filling after eight hours here, so 30 hours bring 8 × 110 = 880 gold.
  server->shiftClock(30 * kHour);
  ask(10416);
  const int64_t diamonds = count("IR_Diamond");
  EXPECT_EQ(takeGold(10418, Value::map({{"pay", true}})), 8 * 110);
  EXPECT_EQ(count("IR_Diamond"), diamonds) << "the box was ready, so opening it must cost nothing";
  EXPECT_EQ(count("IR_Adventure"), 35) << "9.25 and 26 must come to 35, and the quarter must stay in the box";

  // Half an hour is too early, so paying gives the whole hour: 110 gold and 3.25 of IR_Adventure.
  // With the quarter left in the box that makes 3.5, of which 3 are paid, and 35 becomes 38.
  server->shiftClock(kHour / 2);
  EXPECT_EQ(takeGold(10418, Value::map({{"pay", true}})), 110);
  EXPECT_EQ(count("IR_Adventure"), 38);
}

TEST_F(AdventureTest, ABubbleAtHomeLeadsToTheBox) {
  beatBosses(1);
  // Three hours with one boss make the 300 gold that the box shows. The bubble at home must go
  // once the box has been emptied.
  server->shiftClock(3 * kHour);
  logInAgain();
  tap("entries.adventureBox");
  tap("bottom_part.adventureBox.btn_box");
  EXPECT_EQ(text("main.goods.IR_Gold.txt_amount"), "300");
  tapAndWait("main.btn_open");
  closeRewards();
  EXPECT_FALSE(isShown("btn_box.glow"));
  pressBack();
  EXPECT_FALSE(isShown("entries.adventureBox"));
}

TEST_F(AdventureTest, FastRewardsCostMoreAndRunOut) {
  // At this VIP level there are two fast rewards a day, the first free and the second for 20
  // diamonds. Each brings the gold of two hours, 200 with one boss beaten.
  server->perform([&] { player().set("vipLevel", 1); });
  beatBosses(1);
  openAdventure();
  const int64_t gold = count("IR_Gold"), diamonds = count("IR_Diamond");
  for (const char* price : {"Free", "20"}) {
    tap("bottom_part.adventureBox.btn_fast");
    EXPECT_EQ(text("main.Panel_cost.Text_cost"), price);
    tapAndWait("main.FileNode_buy");
    closeRewards();
  }
  EXPECT_EQ(count("IR_Gold"), gold + 2 * 200);
  EXPECT_EQ(count("IR_Diamond"), diamonds - 20);
  EXPECT_EQ(ask(10419).resCode, GS_NONE_LEFT_TODAY);

  tap("bottom_part.adventureBox.btn_fast");
  EXPECT_EQ(text("main.Panel_cost.Text_times"), "Today 2/2");
  tap("main.FileNode_buy");
  ASSERT_EQ(topView(), "AdventureConfirmView");
  // This tap must leave the question open, since its button is tapped next.
  StageProbe::tapAt({20, 300});
  tap("main.FileNode_confirm");
  EXPECT_TRUE(watchUntil("rechargeMainView"));
}

TEST_F(AdventureTest, AtTheTopVipLevelTheLastCallIsTheLast) {
  server->perform([&] {
    player().set("vipLevel", 5);
    Inventory::give(player(), "IR_Diamond", 1000);
  });
  // Four calls go straight to the server, and the fifth is made on the screen below. That uses up
  // the day, so a sixth must end with a message and leave the view open.
  for (int i = 0; i < 4; ++i) ASSERT_EQ(ask(10420).data["deadBoxIds"].size(), 4u);
  openAdventure();
  tap("bottom_part.adventureBox.btn_call");
  tapAndWait("main.button_call");
  pressBack();
  EXPECT_EQ(topView(), "stageView") << "the screen must be left while the friends are still opening boxes";
  closeRewards();
  tap("bottom_part.adventureBox.btn_call");
  EXPECT_EQ(text("main.Panel_cost.Text_cost"), "80");
  tap("main.button_call");
  EXPECT_EQ(toast(), Strings::get("Adventure_Text7"));
  EXPECT_EQ(topView(), "adventureCallPeopleView");
}

TEST_F(AdventureTest, APointKnowsItsNextBossAndWhatStopsHim) {
  logInAgain();
  const auto sync = [this](const char* points) {
    system<AdventureSystem>().syncDiff("player.saStages", Value::map({{"points", parseJson(points)}}));
  };
  // The cast is unchecked, so only ids of adventure points may be passed.
  const auto pointOf = [this](const char* id) { return static_cast<AdventureStagePoint*>(stages().getPointById(id)); };
  // Two stars mean that two of the three bosses are beaten, so the third is next and the box fills
  // at the rate for two. The star far ahead at AM09P01 must not change that.
  sync(R"({"AM01P01":{"stars":2},"AM09P01":{"stars":1}})");
  const AdventureStagePoint& first = system<AdventureSystem>().getStage().getCurrentPoint();
  EXPECT_FALSE(first.isPass());
  EXPECT_EQ(first.getHeadId(), "Model_H015");
  EXPECT_EQ(first.getTimeReward(), parseJson(R"({"IR_Gold":110,"IR_Adventure":3.25,"IM_ExpDrug1":1})"));
  // The two tips differ because the first point waits for one on its own map, while the second
  // waits for the map before.
  EXPECT_EQ(pointOf("AM01P02")->checkPreStar().tip, Strings::get("AdventureStage_Tip5"));
  EXPECT_EQ(pointOf("AM02P01")->checkPreStar().tip, Strings::get("Stage_Elite_Text1"));

  // With both points finished, no boss is in the way any more. The third point asks for level 8,
  // and the player has 7, so the message must name the level and the experience that is missing.
  sync(R"({"AM01P01":{"stars":3},"AM01P02":{"stars":3}})");
  openMap({{"stageType", 4}});
  tap("bottom_part.adventureBox.btn_challenge");
  EXPECT_EQ(toast(), "Reach level 8 to go on. 320 EXP more: fights, sweeps and tasks bring it.");
}

TEST_F(AdventureTest, ALostFightLeadsBackToTheSameBoss) {
  // One boss of AM03P05 is beaten, so the second is next, and he is fought by team 14. A single
  // H001 of level 7 is sure to lose there, which the test needs.
  server->perform([&] {
    player().set("level", 60);
    Campaign::passUpTo(player(), "AM03P05", 1);
    for (const char* team : {"13", "14"}) player().set({"teamBook", team}, parseJson(R"({"waves":[{"1":"H001"}]})"));
  });
  openAdventure();
  playAutomatically();
  const Value before = player().get("saStages.points");
  tap("bottom_part.adventureBox.btn_challenge");
  tapAndWait("main.btn_start");
  ASSERT_TRUE(watchUntil("NewStageLoseView")) << screen();
  step(2);
  tap("btn_continue");
  ASSERT_TRUE(watchUntil("stageView"));
  EXPECT_TRUE(isShown("bottom_part.adventureBox.btn_challenge"));
  EXPECT_EQ(player().get("saStages.points"), before);
}

TEST_F(AdventureTest, EachBossMeetsItsOwnTeamAndANewcomerBeatsTheFirstThree) {
  // These fights are made without a request, so nothing is recorded and each boss can be tried ten
  // times in any order.
  const auto& first = *StageRules::findPoint("AM01P01");
  for (int boss = 1; boss <= 3; ++boss) {
    int wins = 0;
    for (int i = 0; i < 10; ++i) wins += Battles::fight(Adventure::makeBattle(player(), first, boss)).hasWon();
    EXPECT_GE(wins, 7) << boss;
  }
  // The first boss is met by team 13 and the second by team 14. Different heroes in them show
  // which team was taken. No team is set here for the third boss, who must meet H001.
  server->perform([&] {
    player().set("teamBook.13", parseJson(R"({"waves":[{"1":"H001"}]})"));
    player().set("teamBook.14", parseJson(R"({"waves":[{"1":"H006"}]})"));
  });
  for (const auto& [boss, hero] : {std::pair(1, "H001"), {2, "H006"}, {3, "H001"}})
    EXPECT_EQ(Adventure::makeBattle(player(), first, boss)["playerData"]["waves"][0]["formation"][0]["fighter"]["id"],
              hero);
}

TEST_F(AdventureTest, Refusals) {
  // Three stars each mean that all bosses of the first two points are beaten. That leaves only the
  // level to lock the third point, and it shows that even a finished point can't be swept.
  constexpr const char* kTwoPoints = R"({"saStages.points":{"AM01P01":{"stars":3},"AM01P02":{"stars":3}}})";
  expectRefusals({
      {"locked", 10420, "{}", GS_NOT_OPEN, R"({"level":6})"},
      {"a boss is left before it", 10401, R"({"mapId":"AM01","pointId":"AM01P02"})", GS_NOT_OPEN,
       R"({"saStages.points.AM01P01.stars":2})"},
      {"level too low", 10401, R"({"mapId":"AM01","pointId":"AM01P03"})", GS_NOT_OPEN, kTwoPoints},
      {"no boss left", 10401, R"({"mapId":"AM01","pointId":"AM01P01"})", GS_TAKEN_ALREADY, kTwoPoints},
      {"a sweep", 10404, R"({"mapId":"AM01","pointId":"AM01P01","times":1})", 50701, kTwoPoints},
      {"no box yet", 10418, R"({"pay":true})", 50705},
      {"no output yet", 10419, "{}", 50705},
  });
  // Comes after the rows above because two of them need a player who has beaten nobody and so has
  // no box. Opening early costs 10 diamonds, so 9 are one too few.
  beatBosses(1);
  expectRefusals({{"no diamonds", 10418, R"({"pay":true})", GS_TOO_LITTLE, R"({"bag.items.IR_Diamond.count":9})"}});
}
