#include "engine/Geometry.h"
#include "engine/stage/StageProbe.h"
#include "foundation/Json.h"
#include "qel/gameplay/challenges/spStage/controller/SpStageSystem.h"
#include "qel/gameplay/player/setting/model/SettingModel.h"
#include "qel/rules/ResultCode.h"
#include "qel/rules/challenge/SpStageRules.h"
#include "server/features/heroes/hero/Heroes.h"
#include "story/tools/StoryReading.h"
#include "tests/qel/gameplay/challenges/ChallengeTest.h"

namespace {

class SpStageTest : public ChallengeTest {};

TEST_F(SpStageTest, AFightPaysWithTheBonusAndFillsTheBoxTrack) {
  fightAutomatically(SettingBattleTypes::kSpStage);
  enterMode("special");
  open("SpStageView", Value::map({{"stageId", "Exp"}}));
  waitForServer();
  tap("main.btn_bonus");
  EXPECT_FALSE(isShown("main.list.0.H003.Image_have"));
  tap("main.list.0.H003");
  EXPECT_EQ(topView(), "StrengthenView");
  pressBack();
  EXPECT_EQ(topView(), "SpStageShowHeroView");
  pressBack();
  EXPECT_TRUE(system<SpStageSystem>().hasRedPointByFirstPassExpStageInStreng());
  EXPECT_FALSE(isShown("main.points.SpExp_4.btn_fight"));

  const int64_t drinks = count("IM_ExpDrug2"),
                owned = std::ssize(system<SpStageSystem>().getStage("Exp").getBuffs().items());
  ASSERT_GE(owned, 2);
  tap("main.points.SpExp_3.btn_fight");
  leaveResult("SpStageView");
  EXPECT_EQ(count("IM_ExpDrug2"), drinks + 10 + owned / 2);
  EXPECT_EQ(text("main.head.txt_times"), "Challenges left: 5");
  EXPECT_TRUE(isShown("main.points.SpExp_4.btn_fight"));
  EXPECT_TRUE(text("main.points.SpExp_3.txt_state").starts_with("Weakest win"));
  const int64_t diamonds = count("IR_Diamond");
  tapAndWait("boxes.box10");
  closeRewards();
  EXPECT_EQ(count("IR_Diamond"), diamonds + 15);
  tapAndWait("main.btn_ranks");
  EXPECT_TRUE(isShown("main.page.list.0"));
}

TEST_F(SpStageTest, ALostFightPaysItsShareAndPassesNothing) {
  server->perform([&] {
    Heroes::raiseTo(player(), "H001", 20);
    for (const char* id : {"SpGold_3", "SpGold_4"})
      player().set({"spStages", "Gold", "pointInfos", id, "passed"}, true);
    player().set("teamBook.6", parseJson(R"({"waves":[{"1":"H001"}],"sub":{}})"));
  });
  const Value params = Value::map({{"stageId", "Gold"}, {"pointId", "SpGold_5"}});
  const double whole = 7000 * (1 + SpStageRules::getBonus(player()["spStages"]["Gold"]["buffs"].size()));
  int losses = 0;
  for (int fight = 0; fight < 6; ++fight) {
    const Value answer = finish(41402, params, ask(41401, params).data).data;
    const double share = answer["share"].asNumber();
    losses += share < 1;
    EXPECT_EQ(answer["pass"].isOn(), share == 1);
    EXPECT_GT(share, 0);
    EXPECT_NEAR(answer["rewards"][0]["amount"].asNumber(), whole * share, 1);
  }
  EXPECT_GT(losses, 0);
  expectRefusals({
      {"a seventh", 41401, R"({"stageId":"Gold","pointId":"SpGold_1"})", GS_NONE_LEFT_TODAY},
      {"out of turn", 41401, R"({"stageId":"Exp","pointId":"SpExp_4"})", GS_NOT_OPEN},
      {"another stage's point", 41401, R"({"stageId":"Exp","pointId":"SpGold_1"})", GS_NOT_OPEN},
      {"a taken box", 41403, R"({"stageId":"Exp","index":0})", GS_TAKEN_ALREADY},
      {"one fight short", 41403, R"({"stageId":"Exp","index":1})", GS_NOT_DONE},
  });
}

// When the third guard falls, the others get all their health back.
TEST_F(SpStageTest, WhatTheVaultsGuardsRecoverIsPaidAllTheSame) {
  server->perform([&] {
    for (const char* id : {"SpGold_3", "SpGold_4"})
      player().set({"spStages", "Gold", "pointInfos", id, "passed"}, true);
    for (const char* id : {"H001", "H003", "H006", "H008"}) Heroes::raiseTo(player(), id, 50);
    player().set("teamBook.6", parseJson(R"({"waves":[{"2":"H003","4":"H001","5":"H006","6":"H008"}],"sub":{}})"));
  });
  const Value params = Value::map({{"stageId", "Gold"}, {"pointId", "SpGold_5"}});
  for (int fight = 0; fight < 50; ++fight) {
    const FoughtBattle fought = Battles::fight(ask(41401, params).data);
    const double taken = fought.getDamageDealt() / fought.getFullHealth(FoughtBattle::kRival),
                 gone = 1 - fought.getHealthLeft(FoughtBattle::kRival);
    if (fought.hasWon() || taken < gone + 0.05) continue;
    const Value answer = ask(41402, Value(params).set("resultData", fought.summary)).data;
    EXPECT_NEAR(answer["share"].asNumber(), std::min(taken, 1.0), 1e-6);
    return;
  }
  FAIL() << "the third guard fell in none of the fights, so nothing was tested";
}

TEST_F(SpStageTest, ItsHostsAskTheirQuizzes) {
  enterMode("special");
  const Rect host = node("main.eggs.StSp_Gold_Q2").getWorldBox();
  StageProbe::tapAt({host.x + host.width / 2, host.y + host.height / 2 + 20});
  ASSERT_TRUE(playUntil([this] { return director().getStoryAgent().isRunning(); }));
  const int64_t diamonds = count("IR_Diamond");
  while (director().getStoryAgent().isRunning()) story::readOn();
  waitForServer();
  EXPECT_GT(count("IR_Diamond"), diamonds);
  EXPECT_FALSE(isShown("main.eggs.StSp_Gold_Q2"));
  EXPECT_EQ(topView(), "SpStageView") << "no popup may show the reward again after the story";
}

}  // namespace
