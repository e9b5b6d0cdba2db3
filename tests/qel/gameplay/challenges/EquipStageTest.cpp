#include "engine/stage/StageProbe.h"
#include "foundation/Json.h"
#include "qel/battle/session/challenge/EquipRobotFighterBuilder.h"
#include "qel/battle/session/challenge/ScaledBattleSessions.h"
#include "qel/gameplay/challenges/equipStage/controller/EquipStageSystem.h"
#include "qel/gameplay/player/setting/model/SettingModel.h"
#include "qel/rules/ResetUtils.h"
#include "qel/rules/ResultCode.h"
#include "qel/rules/ServerProtocol.h"
#include "qel/rules/challenge/EquipStageRules.h"
#include "server/battle/BattleTeams.h"
#include "server/battle/Battles.h"
#include "server/features/challenges/tower/TowerClimber.h"
#include "server/player/StrengthOf.h"
#include "tests/qel/gameplay/campaign/stage/CampaignTest.h"
#include "tests/qel/gameplay/challenges/ChallengeTest.h"
#include "tests/support/Dragging.h"

namespace {

// Tests begin on a Saturday, when the blade forge and the beast forge are open.
class EquipStageTest : public ChallengeTest {
 protected:
  EquipStageSystem& forges() { return system<EquipStageSystem>(); }
  void enterBeastForge() {
    enterMode("equipment");
    tap("main.tabs.StageEquip_SECT6");
    tap("main.btn_enter");
  }
  Value beastForgeTeam() { return player()["equipStage"]["teams"]["StageEquip_SECT6"]["waves"][0]; }
  Value enter(const char* pointId, const char* heroId = nullptr) {
    Value team = Value(BattleTeams::getMainTeam(player())).set("sub", Value::map());
    if (heroId) team.set("waves", Value::list({Value::map({{"1", heroId}})}));
    return ask(10449, Value::map({{"pointId", pointId}, {"stageSect", "StageEquip_SECT4"}, {"team", team}}))
        .data["battleData"];
  }
};

TEST_F(EquipStageTest, AWinPaysAPieceAndUsesAChallengeWhichCanBeBought) {
  fightAutomatically(SettingBattleTypes::kEquipStage);
  enterMode("equipment");
  tap("main.tabs.StageEquip_SECT3");
  EXPECT_EQ(toast(), "The stone forge is lit on Mon, Wed, Fri, Sun.");
  EXPECT_EQ(text("main.info.txt_name"), "Blade forge");
  tap("main.tabs.StageEquip_SECT6");
  tap("main.btn_enter");
  EXPECT_TRUE(isShown("list.Forge_SECT6_4.lock"));
  tap("list.Forge_SECT6_3.btn_challenge");
  tapAndWait("bottom_panel.button_embattle");
  const Value filled = beastForgeTeam();
  EXPECT_EQ(filled.size(), 6) << "the server must have filled the team";
  dragOnto(node("board_1.pos_1"), node("board_1.pos_2"));
  pressBack();
  waitForServer();
  EXPECT_EQ(beastForgeTeam()["2"], filled["1"]);
  tap("list.Forge_SECT6_3.btn_challenge");
  const int64_t alloy = count("IM_EquipAlloy");
  tap("bottom_panel.button_battle");
  ASSERT_TRUE(watchUntil("EquipStageBattleWinView")) << screen();
  StageProbe::tapAt({40, 600});
  EXPECT_EQ(topView(), "EquipStageBattleWinView") << "the first touch must only hurry the result on";
  step(1);
  StageProbe::tapAt({40, 600});
  ASSERT_TRUE(watchUntil("EquipStageMainView"));
  waitForServer();
  EXPECT_EQ(count("IM_EquipAlloy"), alloy + 6);
  EXPECT_EQ(text("main.info.txt_name"), "Beast forge");
  EXPECT_FALSE(forges().isPointClose("StageEquip_SECT6", "Forge_SECT6_4"));
  EXPECT_TRUE(forges().isPointClose("StageEquip_SECT4", "Forge_SECT4_4"))
      << "the other forge's fourth point must stay closed, since its third isn't won";
  EXPECT_EQ(text("main.times.txt_left"), "Challenges left: 1/2");

  tap("main.times.btn_buy");
  tapAndWait("main.money.btn_buy");
  EXPECT_EQ(text("main.times.txt_left"), "Challenges left: 2/2");
  pressBack();  // leads to the hub, as the back button does, though the battle has removed the hub
  EXPECT_EQ(topView(), "PracticeEntranceView");
}

TEST_F(EquipStageTest, AFightThatIsLeftUsesNoChallenge) {
  enterBeastForge();
  tap("list.Forge_SECT6_3.btn_challenge");
  tapAndWait("bottom_panel.button_embattle");
  tap("bottom_panel.button_battle");
  ASSERT_TRUE(playUntil([this] { return scene().getViewName() == "battleScene"; }));
  step(6);
  tap("btn_pause");
  tap("btn_leave");
  tapAndWait("main.btn_sure");
  ASSERT_TRUE(watchUntil("EquipStageMainView")) << screen();
  EXPECT_EQ(server.countAsked(10454), 1);
  EXPECT_EQ(text("main.times.txt_left"), "Challenges left: 2/2");
}

TEST_F(EquipStageTest, TheBoardGoesOnAfterTheDaysReset) {
  fightAutomatically(SettingBattleTypes::kEquipStage);
  enterBeastForge();
  EXPECT_EQ(text("list.Forge_SECT6_3.rewards.clone_reward.chance.text"), "1 in 2");
  tap("list.Forge_SECT6_3.btn_challenge");
  server->shiftClock(86400);  // to a Sunday, when all forges are open
  step(16);
  waitForServer();
  ASSERT_EQ(topView(), "TeamEmbattleMainView");
  tapAndWait("bottom_panel.button_embattle");
  EXPECT_EQ(beastForgeTeam().size(), 6);
  tap("bottom_panel.button_battle");
  EXPECT_TRUE(watchUntil("EquipStageBattleWinView")) << screen();
}

TEST_F(EquipStageTest, OnlyWinsUseUpChallengesAndAResultCountsOnce) {
  const Value params = Value::map({{"pointId", "Forge_SECT4_3"}});
  EXPECT_EQ(player()["equipStage"]["combat"], getFullCombat(player()));
  const Value lost = enter("Forge_SECT4_3", "H003");
  const Value forged = Battles::playAutomatically(lost).set("result", kBattleSideAWin);
  EXPECT_EQ(ask(10450, Value(params).set("resultData", forged)).resCode, GS_BATTLE_VERIFY_ERROR3);
  EXPECT_FALSE(finish(10450, params, lost).data.has("rewards"));
  for (int win = 0; win < 2; ++win) {
    const Value battle = enter("Forge_SECT4_3");
    EXPECT_EQ(finish(10450, Value::map({{"pointId", "Forge_SECT4_5"}}), battle).resCode, GS_BATTLE_VERIFY_ERROR1);
    EXPECT_TRUE(finish(10450, params, battle).data.has("rewards"));
    EXPECT_EQ(finish(10450, params, battle).resCode, GS_BATTLE_VERIFY_ERROR1);
  }
  EXPECT_FALSE(enter("Forge_SECT4_3"));
}

TEST_F(EquipStageTest, EnemiesAreNoWeakerForAMainTeamOfOne) {
  const int64_t full = getFullCombat(player());
  server->perform([&] {
    player().set({"teamBook", TeamType::kMain}, parseJson(R"({"waves":[{"1":"H003"}],"sub":{}})"));
  });
  server->shiftClock(86400);
  ask(ServerProtocol::kPlayerChanges);
  ASSERT_LT(player()["combat"].asInt(), full / 3);
  EXPECT_GT(player()["equipStage"]["combat"].asInt(), full * 3 / 4);
  server->perform([&] { EXPECT_GT(TowerClimber::catchUp(player())["combat"].asInt(), full * 3 / 4); });
}

TEST_F(EquipStageTest, Refuses) {
  expectRefusals({
      {"closed today", 10449, R"({"pointId":"Forge_SECT3_1","stageSect":"StageEquip_SECT3"})", GS_WRONG_TIME},
      {"another stage's point", 10449, R"({"pointId":"Forge_SECT3_1","stageSect":"StageEquip_SECT4"})",
       GS_WRONG_PARAMETERS},
      {"out of turn", 10449, R"({"pointId":"Forge_SECT4_4","stageSect":"StageEquip_SECT4"})", GS_NOT_OPEN},
      {"below its level", 10449, R"({"pointId":"Forge_SECT4_2","stageSect":"StageEquip_SECT4"})", GS_NOT_OPEN,
       R"({"level":14})"},
      {"a substitute", 10453, R"({"secId":"StageEquip_SECT4","team":{"waves":[{"1":"H001"}],"sub":{"1":"H003"}}})",
       GS_WRONG_TEAM},
  });
}

TEST_F(EquipStageTest, ItsGuideLeadsFromHomeToTheTrials) {
  server->perform([&] { player().erase({"customData", "guide#spEquipStageGuide"}); });
  logInAgain();
  allowGuides();
  for (int light = 0; light < 3; ++light)
    ASSERT_TRUE(tapLight()) << "light " << light + 1 << " doesn't come\n" << screen();
  EXPECT_TRUE(playUntil([this] { return topView() == "EquipStageDifficultyView"; })) << screen();
}

TEST_F(EquipStageTest, TheShownCombatTakesTheFirstBracketAndTheBattleTheLast) {
  const ChangedConstant brackets("StageEquip_CombatPower", parseJson(R"([{"days":[1,9],"difficulty":[0.5,0.6]},
                                                                         {"days":[1],"difficulty":[2]}])"));
  forges().synchronize(Value::map({{"combat", 1001}, {"openTime", 0}}));
  EXPECT_EQ(forges().getRecommendCombatShow("Forge_SECT4_5"), 601);
  EXPECT_EQ(EquipBattleSession::markCombatPower("Forge_SECT4_5", 1, 1000), 2000);
  EXPECT_EQ(EquipBattleSession::markCombatPower("Forge_SECT4_5", 10, 1000), 1000);
}

TEST(EquipStageRulesTest, DaysBeginAtFive) {
  const int64_t midnight = ResetUtils::getDayZeroTime(1'800'000'000), openedAtThree = (midnight + 3 * 3600) * 1000;
  EXPECT_EQ(EquipStageRules::getDayNumber(openedAtThree, midnight + 5 * 3600), 0);
  EXPECT_EQ(EquipStageRules::getDayNumber(openedAtThree, midnight + 29 * 3600), 1);
  EXPECT_EQ(EquipStageRules::getDayNumber(openedAtThree, midnight + 29 * 3600 + 1), 2);
}

TEST_F(EquipStageTest, RobotsFollowTheirTableAndStopAtItsEnds) {
  const auto healthAt = [](double strength) { return EquipRobotFighterBuilder::calcRobotAttrFactors(strength).hp; };
  EXPECT_DOUBLE_EQ(healthAt(2000), (healthAt(1000) + healthAt(3000)) / 2);
  EXPECT_EQ(healthAt(0), healthAt(100));
  EXPECT_EQ(healthAt(1e9), healthAt(100'000));
  const ChangedValue noRows(DataReader::getDataTable("RobotAttr"), Value::map());
  EXPECT_EQ(healthAt(2000), 1);
}

}  // namespace
