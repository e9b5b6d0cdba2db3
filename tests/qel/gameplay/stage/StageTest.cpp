#include "qel/gameplay/setting/controller/SettingSystem.h"
#include "tests/support/PlayingTest.h"

// From the home screen into a battle of the main line and back.
class StageTest : public PlayingTest {
 protected:
  void fight() {
    system<SettingSystem>().getSettingModel()->setBattleSetting(SettingBattleTypes::kNormalStage, "S1", false);
    tap("stage_btn");
    tapAndWait("list.1.btn_fight");
    ASSERT_TRUE(playUntil([this] { return topView() == "battlePlayer"; }));
    tap("left.btn_auto");
  }
  // A battle may take longer than any answer of the server.
  bool watchUntil(std::string_view view) {
    for (int i = 0; i < 6; ++i)
      if (playUntil([=, this] { return topView() == view; })) return true;
    return false;
  }
};

TEST_F(StageTest, AWonBattleBringsGoldAndExperience) {
  fight();
  const int64_t gold = count("IR_Gold"), exp = player()["exp"].asInt();
  ASSERT_TRUE(watchUntil("battleResultView"));
  EXPECT_EQ(text("main.txt_title"), "Victory");
  EXPECT_GT(count("IR_Gold"), gold);
  EXPECT_GT(player()["exp"].asInt(), exp);
  tapAndWait("main.btn_again");
  EXPECT_TRUE(playUntil([this] { return topView() == "battlePlayer"; }));
}

TEST_F(StageTest, ABattleCanRaiseThePlayersLevel) {
  player().set("exp", 20);
  fight();
  ASSERT_TRUE(watchUntil("PlayerLevelupView"));
  EXPECT_EQ(player()["level"], 2);
  step(2);
  takePicture("battle-level-up");
  pressBack();
  EXPECT_EQ(topView(), "battleResultView");
}

TEST_F(StageTest, SpeedAndAutomaticPlayAreKeptForThisPlayer) {
  fight();
  tap("left.btn_speed");
  SettingModel& model = *system<SettingSystem>().getSettingModel();
  const BattleSetting kept = model.getBattleSetting(SettingBattleTypes::kNormalStage);
  EXPECT_TRUE(kept.isAuto);
  EXPECT_EQ(kept.speed, "S2");
  model.setRid("somebody else");
  EXPECT_EQ(model.getBattleSetting(SettingBattleTypes::kNormalStage).speed, "S1");
}

TEST_F(StageTest, SkippingOneBattleLeavesTheNextToThePlayer) {
  fight();
  tap("left.btn_auto");
  step(11);
  tap("right.btn_skip");
  ASSERT_TRUE(watchUntil("battleResultView"));
  EXPECT_FALSE(system<SettingSystem>().getSettingModel()->getBattleSetting(SettingBattleTypes::kNormalStage).isAuto);
}

TEST_F(StageTest, AServerThatFallsSilentDoesntHoldThePlayer) {
  fight();
  server->stop();
  ASSERT_TRUE(watchUntil("alertView")) << screen();
  tap("btn_sure");
  EXPECT_TRUE(playUntil([this] { return topView() != "battlePlayer" && topView() != "alertView"; })) << screen();
}
