#include <algorithm>

#include "foundation/Json.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/battle/core/BattleSetup.h"
#include "qel/battle/core/attributes/Attribute.h"
#include "qel/battle/session/BattleConfig.h"
#include "qel/battle/session/challenge/SecretStageRobotFighterBuilder.h"
#include "qel/gameplay/player/setting/model/SettingModel.h"
#include "qel/rules/ResultCode.h"
#include "server/player/Conditions.h"
#include "tests/qel/gameplay/challenges/ChallengeTest.h"
#include "tests/support/Dragging.h"

namespace {

class SecretStageTest : public ChallengeTest {};

TEST_F(SecretStageTest, ARecordIsWatchedAndTheLastPointOpensTheShop) {
  const Value condition = Value::map({{"STARSTAGE", "2"}});
  fightAutomatically(SettingBattleTypes::kSecretStage);
  enterMode("secret");
  tap("main.maps.map3");
  EXPECT_EQ(text("main.point.txt_name"), "Heart");
  tapAndWait("main.btn_records");
  tapAndWait("main.list.0.btn_play");
  ASSERT_TRUE(watchUntil("battlePlayer"));
  ASSERT_TRUE(watchUntil("SecretStageView"));

  EXPECT_FALSE(system<SystemKeeper>().isConditionReached(condition));
  const int64_t stars = count("IR_SecretStar");
  tap("main.point.btn_team");
  tapAndWait("bottom_panel.button_embattle");
  const Value filled = player()["secretStage"]["teams"]["2"]["waves"][0];
  dragOnto(node("board_1.pos_1"), node("board_1.pos_4"));
  tapAndWait("bottom_panel.button_save");
  EXPECT_EQ(player()["secretStage"]["teams"]["2"]["waves"][0]["4"], filled["1"]);
  tap("bottom_panel.button_battle");
  leaveResult("SecretStageView");
  EXPECT_EQ(count("IR_SecretStar"), stars + 200);
  EXPECT_TRUE(system<SystemKeeper>().isConditionReached(condition));
  EXPECT_TRUE(Conditions::areMet(player(), condition));

  const Value params = Value::map({{"pointId", "Star_2_5"}});
  EXPECT_FALSE(finish(15504, params, ask(15503, params).data).data.has("rewards")) << "only the first win may pay";
  const Value records = ask(15505, Value::map({{"mapId", "2"}})).data["records"];
  EXPECT_EQ(std::ranges::count(records.items(), Value(rid()), [](const Value& record) { return record["rid"]; }), 1);
}

TEST_F(SecretStageTest, Refuses) {
  expectRefusals({
      {"a map out of turn", 15503, R"({"pointId":"Star_3_1"})", GS_NOT_OPEN},
      {"below the map's level", 15503, R"({"pointId":"Star_2_1"})", GS_NOT_OPEN, R"({"level":24})"},
      {"a closed map's team", 15502, R"({"mapId":"3"})", GS_NOT_OPEN},
      {"no pass record", 15506, R"({"pointId":"Star_1_1","reportId":"999"})", GS_NO_SUCH_REPORT},
  });
}

TEST_F(SecretStageTest, ConditionsStrengthenTheScaledEnemiesWhoHaveTheirTag) {
  const BattleConfig config("Battle_Stage");
  const FighterData plain = *SecretStageRobotFighterBuilder({}, {}, {}).buildFighterData("Star_H003", config, 1);
  const Value conditions = parseJson(R"([
      {"value":[{"tag":"TANK","attr":{"ATK_RATE":1,"ATK":10,"SHCARD1":1,"RSECOND":5}},{"tag":"DPS","attr":{"DEF":9}}]},
      {"value":[{"tag":"TANK","attr":{"ATK_RATE":1,"BLEEDHURT":0.5},"skill":["S_H003_P"]}]}])");
  const FighterData strong = *SecretStageRobotFighterBuilder(1.15, Value::list({1, 2, 1}), conditions)
                                  .buildFighterData("Star_H003", config, 1);
  EXPECT_EQ(strong.attributes[kAttrAtk], (345 * 2 + 10) * 2);
  EXPECT_EQ(strong.attributes[kAttrDef], 506);
  EXPECT_EQ(strong.hpMax, 3910);
  EXPECT_EQ(strong.attributes[attributeOf("$bleedhurt")], 0.5);
  EXPECT_EQ(strong.attributes[attributeOf("skillhurt.card1")], 0)
      << "a condition must not add an attribute that this enemy lacks";
  EXPECT_EQ(strong.rageRules, plain.rageRules);
  EXPECT_EQ(strong.skills.passive.size(), plain.skills.passive.size() + 1);
}

}  // namespace
