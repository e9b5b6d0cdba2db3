#include "engine/stage/Stage.h"
#include "qel/gameplay/heroes/garageKit/controller/GarageKitSystem.h"
#include "tests/qel/gameplay/heroes/collection/CollectionTest.h"

namespace {

class GarageKitTest : public CollectionTest {
 protected:
  using CollectionTest::CollectionTest;

  void enterSchool() {
    tapAndWait("entries.collection");
    tap("main.btn_kits");
    tap("main.list.0.case");
    step(0.5);
  }
  void raise(int layer, const std::string& heroId, int stars) {
    tap("main.layers.list." + std::to_string(layer) + ".figures.Kit_" + heroId);
    for (int star = 0; star < stars; ++star) tapAndWait("main.btn_raise");
    pressBack();
  }
  void holdInfo(TouchEventType type) {
    const Rect box = node("main.layers.list.0.btn_info").getWorldBox();
    Stage::touch(type, box.middle());
    step(0.1);
  }
};

class VeteranGarageKitTest : public GarageKitTest {
 protected:
  VeteranGarageKitTest() : GarageKitTest(kVeteran) {}
};

}  // namespace

TEST_F(GarageKitTest, ALayerCountsOnceEveryFigureStandsAndItsStarsRaiseTheBasicSkill) {
  give("GarageKit_Welcome");
  enterSchool();
  takePicture("kits-empty");
  EXPECT_EQ(text("main.layers.list.0.attrs.HP.txt_value"), "+80");
  EXPECT_EQ(text("attrs.basic.txt_level"), "Opens at 3 stars");
  holdInfo(TouchEventType::kBegan);
  EXPECT_EQ(text("layer_tip.table.txt_next"), "+8\n+5\n+80\n");
  EXPECT_TRUE(isShown("layer_tip.txt_needs_all"));
  takePicture("kits-tip");
  holdInfo(TouchEventType::kEnded);
  EXPECT_FALSE(isShown("layer_tip"));

  give(Payout::one("IM_KitH001", 1).add(Payout::one("IR_Gold", 5000)[0]));
  const int64_t before = health("H003");
  raise(0, "H001", 2);
  raise(0, "H009", 1);
  EXPECT_TRUE(isShown("attrs.basic.level_up"));
  EXPECT_EQ(text("attrs.basic.txt_name"), "Sea Legs.I");
  EXPECT_EQ(health("H003"), before + 120);
  raise(0, "H053", 1);
  EXPECT_EQ(health("H003"), before + 200);
  EXPECT_EQ(text("attrs.totals.1.txt_left"), "Health: +200");
  EXPECT_EQ(text("main.txt_stars"), "Stars in all: 4");

  tap("main.right.tab_bag");
  takePicture("kits-bag-empty");
  give(Payout::one("IM_KitPaint", 3));
  step(1);
  EXPECT_TRUE(isShown("main.right.bag.0.IM_KitPaint"));
}

TEST_F(GarageKitTest, SkillsAtTheirTopKeepTheirEffectAlsoAfterALogin) {
  const std::vector<std::string> heroIds = {"H001", "H009", "H053", "H003", "H015", "H107"};
  Value stock = Payout::one("IR_Gold", 600'000).add(Payout::one("IM_KitPaint", 115)[0]);
  for (const std::string& heroId : heroIds) stock.add(Payout::one("IM_Kit" + heroId, 11)[0]);
  give(stock);
  enterSchool();
  for (size_t i = 0; i < heroIds.size(); ++i) raise(static_cast<int>(i / 3), heroIds[i], 5);
  EXPECT_TRUE(isShown("main.layers.list.1.finished"));
  EXPECT_FALSE(isShown("main.layers.list.1.btn_info"));
  for (int level = 0; level < 5; ++level) {
    EXPECT_TRUE(isShown("attrs.special.can_rise"));
    tap("attrs.special.frame");
    tapAndWait("main.btn_raise");
    EXPECT_TRUE(isShown("txt_change")) << "the rise of the heroes' combat must be shown";
  }
  tap("attrs.special.frame");
  EXPECT_EQ(topView(), "GarageKitShowListView");
  tap("attrs.special.icon");
  takePicture();

  const Value totals = Value::map({{"ATK", 90}, {"DEF", 55}, {"HP", 1500}, {"ATK_RATE", 0.025}});
  const int64_t before = health("H001");
  logInAgain();
  for (const auto& [type, value] : totals.entries())
    EXPECT_NEAR(system<GarageKitSystem>().refreshALLSchoolAttrMap()[type].asNumber(), value.asNumber(), 1e-9) << type;
  EXPECT_EQ(health("H001"), before);
  EXPECT_FALSE(system<GarageKitSystem>().getSchoolById("School_1")->getBasicLvIsUpRightNow());
  const Strength strength(player().getData());
  EXPECT_EQ(strength.getPlayerCombat(), 1800);
  EXPECT_EQ(player()["combat"].asInt(), strength.getTeamCombat(player()["teamBook"]["1"], "1"));
}

TEST_F(VeteranGarageKitTest, Refusals) {
  constexpr int kAtTop = 50602, kDone = 50607;
  expectRefusals({
      {"layer of another school", 41300,
       R"({"schoolId":"School_2","layerId":"School_1_Lower","garageKitId":"Kit_H107"})", GS_WRONG_PARAMETERS},
      {"figure of another layer", 41300,
       R"({"schoolId":"School_1","layerId":"School_1_Upper","garageKitId":"Kit_H107"})", GS_WRONG_PARAMETERS},
      {"activated twice", 41300, R"({"schoolId":"School_1","layerId":"School_1_Upper","garageKitId":"Kit_H009"})",
       kDone},
      {"raised before activating", 41301,
       R"({"schoolId":"School_1","layerId":"School_1_Lower","garageKitId":"Kit_H107"})", GS_NOT_OPEN},
      {"a sixth star", 41301, R"({"schoolId":"School_1","layerId":"School_1_Upper","garageKitId":"Kit_H001"})", kAtTop},
      {"too few kits", 41301, R"({"schoolId":"School_1","layerId":"School_1_Upper","garageKitId":"Kit_H053"})",
       GS_TOO_LITTLE},
      {"special before basic", 41302, R"({"schoolId":"School_2"})", kSpecialSkillWaitsForBasic},
      {"special without paint", 41302, R"({"schoolId":"School_1"})", GS_TOO_LITTLE,
       R"({"bag.items.IM_KitPaint.count":19})"},
      {"special at its top", 41302, R"({"schoolId":"School_1"})", kAtTop,
       R"({"garageKit.skills.School_1.special":{"status":3,"level":5}})"},
  });
}

TEST(GarageKitSkill, CombatCountsForAnyStatusButLockedAndSyncAppliesOnlyWhenUnlocked) {
  using enum GarageKitBasicSkillState;
  struct Case {
    GarageKitBasicSkillState status;
    int level, combat, appliedLevel;
  };
  for (const Case& given : {Case{kLock, 2, 0, 0}, {kCanUnLock, 1, 10, 0}, {kUnLock, 3, 25, 3}, {kMaxLevel, 3, 25, 0}}) {
    GarageKitSchoolSkill skill("basic", Value::list({"one", "two", "three"}), Value::list({10, 25}));
    skill.createAttrEffect("Test");
    skill.sync(Value::map({{"status", given.status}, {"level", given.level}}));
    skill.sync(Value::map());
    EXPECT_EQ(skill.getCombat(), given.combat);
    EXPECT_EQ(skill.getEffect()->level, given.appliedLevel);
  }
}
