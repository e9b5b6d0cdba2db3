/*
 * Plays the main stage through the game's own screens, with taps and waits, and compares what the
 * screens show with what the player has on the server. Most tests call fight(), which goes from
 * the home screen to a running automatic battle, and then wait for the view of a win or a defeat.
 * The server can be made to refuse an operation, be stopped or be asked how often an operation
 * came: 10401 enters a point, and 10402 hands in the result. Changes made straight to the player
 * are followed by a new login where the client must know of them.
 */
#include <gmock/gmock.h>

#include "engine/nodes/RichText.h"
#include "engine/nodes/Text.h"
#include "foundation/Json.h"
#include "qel/base/server/ServerEvents.h"
#include "qel/base/server/ServerVersion.h"
#include "qel/battle/view/BattleMainMediator.h"
#include "server/player/Inventory.h"
#include "tests/qel/gameplay/campaign/stage/CampaignTest.h"

// Goes from the home screen into a battle of the main stage and back.
class StageTest : public CampaignTest {
 protected:
  // Leaves M01P02 as the next open point, which is the one that fight() takes by default.
  StageTest() { startAfter("M01P01"); }

  // Sets the speed to S1 and automatic play to off first, so that the tap on btn_auto at the end
  // turns it on, whatever was kept before. An ASSERT that fails in here leaves only this method,
  // and the test itself goes on.
  void fight(const std::string& pointId = "M01P02") {
    system<SettingSystem>().getSettingModel()->setBattleSetting(SettingBattleTypes::kNormalStage, "S1", false);
    tap("stage_btn");
    step(0.5);
    tapPoint(pointId);
    tapAndWait("main.challenge_btn");
    // A story may come first, while the battle is still hidden.
    ASSERT_TRUE(playUntil([this] { return topView() == "battlePlayer" && scene().getTopView()->isVisible(); }));
    ASSERT_TRUE(watchUntil("battlePlayer"));
    tap("left.btn_auto");
  }
};

TEST_F(StageTest, AnEffectOnAPointRaisesWhatItsWinsPay) {
  // The changed effect names M01P02 alone, so M01P01 serves as the comparison that must pay
  // nothing extra.
  const ChangedCell type("SkillSpecialEffect", "Prop_NotesExp", "EffectType", "Consume");
  const ChangedCell effect("SkillSpecialEffect", "Prop_NotesExp", "Parameter", parseJson(R"(
      {"consumeType":"STAGE_PRODUCE","itemType":"IR_Gold","subSystem":["M01P02"],"isRate":true})"));
  server->perform([&] {
    // Both points must have been won before they can be swept.
    Campaign::passUpTo(player(), "M02P01");
    player().set("level", 10);
    Inventory::give(player(), "IM_CoachNotes", 1);
  });
  const auto getExtraGold = [this](const char* pointId) {
    const Value swept = ask(10404, Value::map({{"mapId", "M01"}, {"pointId", pointId}, {"times", 1}})).data;
    // What the sweep paid beyond the gold in the point's own record. If the record says 200 and
    // the sweep pays 220, that is 20.
    return swept["wipes"][0]["goldReward"].asInt() - DataReader::getRecordById("StagePoint", pointId)["Gold"].asInt();
  };
  EXPECT_EQ(getExtraGold("M01P01"), 0);
  EXPECT_GT(getExtraGold("M01P02"), 0);
}

TEST_F(StageTest, AWinPaysShowsItsStarsAndOpensTheNextPoint) {
  // With 20 to begin with, the experience of this one win is enough for level 2. Without it, the
  // view of the new level wouldn't follow the result.
  player().set("exp", 20);
  const int64_t gold = count("IR_Gold");
  fight();
  ASSERT_TRUE(watchUntil("StageWinView"));
  EXPECT_EQ(count("IR_Gold"), gold + 210);
  StageProbe::tapAt({100, 320});
  step(0.2);
  EXPECT_EQ(topView(), "StageWinView") << "a tap must not close the result before it can be read";
  step(2);
  takePicture("stage-win");
  EXPECT_EQ(text("txt_level"), "2");
  EXPECT_EQ(text("con1.win.txt_condition"), "Win the fight");

  // By now more than two seconds have passed, so this tap does close the result, unlike the early
  // one above.
  StageProbe::tapAt(node("main.txt_continue").getPosition());
  ASSERT_TRUE(watchUntil("PlayerLevelupView"));
  // The flag must hold as long as the view of the new level is open, and go out with it.
  EXPECT_TRUE(director().ask("isPlayerLevelUp").isOn());
  step(2);
  pressBack();
  EXPECT_FALSE(director().ask("isPlayerLevelUp").isOn());
  EXPECT_EQ(topView(), "stageView");
  // Two points have been won by now, with three stars each.
  EXPECT_EQ(text("Text_star"), "6/12");
  step(2);
  takePicture("stage-map-1");
  tapPoint("M01P04");
  EXPECT_EQ(toast(), "Win \"Behind the gym\" first.");
  tapPoint("M01P03");
  EXPECT_EQ(text("main.Panel_title.Title1"), "1-3");
}

TEST_F(StageTest, TheWinScreenNamesWhomAConditionIsAbout) {
  // The condition names its hero by a text key, and the screen must show the translated name. The
  // text for a locked point is borrowed because it has a gap for a name and its wording is known.
  const ChangedConstant conditions("Stage_StarCondition", parseJson(R"([{"type":"Save","name":"H001_Name"}])"));
  const ChangedConstant words("Stage_StarConditionDesc", Value::map({{"Save", "Stage_Lock_Point"}}));
  // No fight is needed, for the view gets its result from these parameters.
  open("StageWinView", parseJson(R"({"pointId":"M03P01","data":{"stars":{"1":1}}})"));
  step(3);
  EXPECT_EQ(text("con1.win.txt_condition"), "Win \"Akira\" first.");
}

TEST_F(StageTest, StoriesComeBeforeAndAfterTheFightAndOnlyOnce) {
  server->perform([this] { player().set("level", 3); });
  startAfter("M02P02");
  // Takes the names that the point itself links to, so that the short stories written below are
  // played in place of its own, one on entering and one after the win.
  const Value links = stages().getPointById("M02P03")->getConfig()["StoryLink"];
  writeStories(StringFormat("use chapter\nstory {}\n  open 0\n  tell \"Before\"\nstory {}\n  open 0\n  tell \"After\"",
                            links["enter"][0].text(), links["win"][0].text()));
  playAutomatically();
  // Waits for a stage, reads its line and taps it away. The 60 seconds in between show that a
  // story stays until it is tapped and that the battle view remains on top meanwhile.
  const auto readLine = [this] {
    for (int i = 0; i < 6 && !hasStage(); ++i) playUntil([this] { return hasStage(); });
    step(60);
    EXPECT_EQ(topView(), "battlePlayer");
    const std::string line = onStage("dialogue").child<RichText>("main.content_text")->getPlainText();
    tapAnywhere();
    return line;
  };
  stages().requestEnter("M02P03");
  int moments = 0;
  ASSERT_TRUE(playUntil([&] {
    // Counts each look at which the battle can be seen while no story is on. One such moment would
    // mean that the fight had shown itself too early.
    if (!hasStage() && topView() == "battlePlayer" && scene().getTopView()->isVisible()) ++moments;
    return hasStage();
  }));
  EXPECT_EQ(moments, 0) << "the story must come before the battle is seen";
  EXPECT_THAT(scene().getTopView()->child("front")->getChildren(), testing::IsEmpty());
  EXPECT_EQ(readLine(), "Before");
  // The first story stood for a minute, long enough for a battle running behind it to end. No
  // result may have been handed in yet.
  EXPECT_EQ(server.countAsked(10402), 0) << "the battle must wait for the story";
  EXPECT_EQ(readLine(), "After");
  ASSERT_TRUE(watchUntil("StageWinView"));

  logInAgain();
  useOwnStories();
  stages().requestEnter("M02P03");
  // Stops at a story as well as at the result, so a story that came a second time would fail the
  // check below instead of being waited out.
  const auto isOver = [this] { return hasStage() || topView() == "StageWinView"; };
  for (int i = 0; i < 6 && !isOver(); ++i) playUntil(isOver);
  EXPECT_EQ(topView(), "StageWinView");
}

TEST_F(StageTest, APointsPopupGivesWayToTheLineUpAndComesBack) {
  server->perform([this] { player().set("level", 3); });
  logInAgain();
  openMap({{"pointId", "M01P02"}});
  tap("main.btn_embattle");
  ASSERT_TRUE(watchUntil("TeamEmbattleMainView"));
  pressBack();
  EXPECT_TRUE(watchUntil("stagePointDetailView"));
}

TEST_F(StageTest, LeavingIsADefeatThatCostsNothing) {
  // Read before entering, so the comparison at the end covers the entry as well as the defeat.
  const int64_t energy = count("IR_Power");
  fight();
  tap("right.btn_pause");
  tapAndWait("main.btn_leave");
  ASSERT_TRUE(watchUntil("NewStageLoseView"));
  EXPECT_EQ(text("enemy.txt_reason"), "You left the battle.");
  tap("main.btn_continue");
  EXPECT_TRUE(watchUntil("stageView"));
  EXPECT_EQ(count("IR_Power"), energy);
}

TEST_F(StageTest, WhatADefeatAdvisesLeadsBackToTheMap) {
  fight();
  tap("right.btn_pause");
  tapAndWait("main.btn_leave");
  ASSERT_TRUE(watchUntil("NewStageLoseView"));
  tap("ways.way1");
  ASSERT_TRUE(playUntil([this] { return scene().getViewName() == "mainScene"; }));
  waitUntilAtRest();
  EXPECT_NE(topView(), "stageView");
  // The first step back must lead to the map, where the fight was begun, and only the second to
  // the home screen.
  pressBack();
  EXPECT_TRUE(watchUntil("stageView"));
  pressBack();
  EXPECT_TRUE(watchUntil("homeView"));
}

TEST_F(StageTest, AnAdviceThatCantBeFollowedLeavesTheDefeatOpen) {
  // Order 0 brings this advice to the front, so it is the one behind ways.way1. The player gets
  // level 60 so that it is offered at all.
  const ChangedCell first("BeStrongerMaster", "Now_Tower", "Order", 0);
  server->perform([&] { player().set("level", 60); });
  logInAgain();
  fight();
  tap("right.btn_pause");
  tapAndWait("main.btn_leave");
  ASSERT_TRUE(watchUntil("NewStageLoseView"));
  // The refusal keeps the advised screen from opening. The count of 1 below proves that it was
  // really asked for, and not just that the tap missed.
  server->answer(11101, [](Call&) -> Value { throw Refusal{GS_WRONG_TIME}; });
  tapAndWait("ways.way1");
  EXPECT_EQ(server.countAsked(11101), 1);
  ASSERT_EQ(topView(), "NewStageLoseView") << "the result must stay, since the battle below has no way out";
  tap("btn_continue");
  EXPECT_TRUE(watchUntil("stageView"));
}

TEST_F(StageTest, AWinThatAnOlderServerSeesOtherwiseIsNoDefeat) {
  // The client sees a win, but the server refuses the result. With no version noted for the
  // server, the game must explain this by its age and lead back to the map.
  server->answer(10402, [](Call&) -> Value { throw Refusal{GS_BATTLE_VERIFY_ERROR3}; });
  ServerVersion::note({});
  fight();
  ASSERT_TRUE(watchUntil("alertView"));
  EXPECT_THAT(screen(), testing::HasSubstr("This server is older than your game."));
  step(0.5);
  takePicture("other-version");
  tap("main.btn_sure");
  EXPECT_TRUE(watchUntil("stageView"));
}

TEST_F(StageTest, SpeedAndAutomaticPlayAreKeptForThisPlayer) {
  fight();
  tap("left.btn_speed");
  SettingModel& model = *system<SettingSystem>().getSettingModel();
  const BattleSetting kept = model.getBattleSetting(SettingBattleTypes::kNormalStage);
  EXPECT_TRUE(kept.isAuto);
  EXPECT_EQ(kept.speed, "S2");
  // The settings are kept by player, so another one must find the speed he started with, and not
  // S2.
  model.setRid("somebody else");
  EXPECT_EQ(model.getBattleSetting(SettingBattleTypes::kNormalStage).speed, "S1");
}

TEST_F(StageTest, SkippingOneBattleLeavesTheNextToThePlayer) {
  fight("M01P01");
  // fight() has turned automatic play on, so this tap turns it off again. Skipping must not turn
  // it back on for the next battle.
  tap("left.btn_auto");
  step(11);
  tap("right.btn_skip");
  ASSERT_TRUE(watchUntil("StageWinView"));
  EXPECT_FALSE(system<SettingSystem>().getSettingModel()->getBattleSetting(SettingBattleTypes::kNormalStage).isAuto);
}

TEST_F(StageTest, TheNewEliteStageFliesToNoHiddenTab) {
  // Only the client hears of level 3 here, through the same event that carries the server's
  // changes. That level opens the elite stage, so the new level and the new system are announced
  // one after the other when the map opens.
  dispatch(Event(EVT_SYNCHRONIZE_DIFF, Value::map({{"diff", Value::map({{"player", Value::map({{"level", 3}})}})}})));
  openMap();
  ASSERT_TRUE(playUntil([this] { return topView() == "PlayerLevelupView"; }));
  step(2);
  pressBack();
  ASSERT_TRUE(playUntil([this] { return topView() == "NewSystemView"; })) << screen();
  ASSERT_TRUE(isShown("main.Elite_Stage"));
  tap("main");
  EXPECT_EQ(topView(), "stageView");
}

TEST_F(StageTest, ALockedAutoSaysWhatItTakes) {
  const ChangedCell condition("UnlockSystem", "Auto_Battle", "Condition", Value::map({{"LEVEL", 99}}));
  // The last tap in fight() is the one on btn_auto. Here it must bring the message about level 99
  // and leave automatic play off.
  fight();
  EXPECT_FALSE(dynamic_cast<BattleMainMediator&>(*scene().getViewMediator(scene().getTopView())).isAuto());
  EXPECT_NE(toast().find("level 99"), std::string::npos) << toast();
}

TEST_F(StageTest, AServerThatFallsSilentDoesntHoldThePlayer) {
  const int64_t energy = count("IR_Power");
  fight();
  // The server stays away until the player is out of the battle, so the result can't be handed in
  // and nothing may be paid for it.
  server->stop();
  ASSERT_TRUE(watchUntil("alertView")) << screen();
  tap("btn_sure");
  EXPECT_TRUE(playUntil([this] { return topView() != "battlePlayer" && topView() != "alertView"; })) << screen();
  server->start();
  EXPECT_EQ(count("IR_Power"), energy);
}

TEST_F(StageTest, AConnectionLostInTheFightPaysOnce) {
  const int64_t energy = count("IR_Power"), gold = count("IR_Gold");
  fight();
  // Cuts the connection as soon as the result has been sent, when the client may not know yet
  // whether it counted. After the restart it must reach the win all the same, and the energy and
  // gold must have changed exactly once.
  ASSERT_TRUE(playUntil([this] { return server.countAsked(10402) > 0; }) || watchUntil("StageWinView"));
  server->stop();
  server->start();
  ASSERT_TRUE(watchUntil("StageWinView"));
  EXPECT_EQ(count("IR_Power"), energy - 6);
  EXPECT_EQ(count("IR_Gold"), gold + 210);
}

TEST_F(StageTest, WithoutEnergyTheCostIsRedAndNothingIsAsked) {
  // The point costs 6, so 5 is just too little. The client has to stop the tap by itself, without
  // asking the server.
  server->perform([this] { player().set("bag.items.IR_Power.count", 5); });
  logInAgain();
  openMap({{"pointId", "M01P02"}});
  EXPECT_EQ(static_cast<Text&>(node("cost_text")).getLook().color, (Color{255, 0, 0}));
  tapAndWait("main.challenge_btn");
  EXPECT_EQ(server.countAsked(10401), 0);
}
