#include <gmock/gmock.h>

#include "engine/anim/Clip.h"
#include "engine/nodes/Text.h"
#include "engine/stage/Stage.h"
#include "qel/battle/view/souls/BattleGuessSoulWidget.h"
#include "tests/support/GameTest.h"

namespace {

Value fighter(int place, const char* hero, Value souls, bool isSubstitute = false) {
  return Value::map({{"pos", place}, {"substitute", isSubstitute}, {"hero", hero}, {"souls", std::move(souls)}});
}

Value side(bool isOwner, std::initializer_list<Value> fighters) {
  return Value::map({{"owner", isOwner}, {"soulInfo", Value::list(fighters)}});
}

class SoulDisplayTest : public GameTest {
 protected:
  void show(std::map<std::string, Value> sides, const char* mode = "6v6") {
    widget = make<BattleGuessSoulWidget>(view.get(), mode);
    for (const auto& [player, data] : sides) widget->setSoulForPlayer(player, data);
    Stage::getRunningScene()->addChild(view, 5000);
    view->setPosition(568, 320);
    widget->showSoulsOfCurrentWaves();
    step(1.5);
  }
  // Returns the content of a cell. "f1" is the upper cell of the player's own side.
  Node* cell(const char* name) const { return view->findDescendant(name)->findDescendant("Custom"); }

  // Returns the name of a soul's skill in the upper cell of the player's own side.
  std::string skillAt(const char* place) const {
    return dynamic_cast<Text&>(*cell("f1")->child(place)->findDescendant("name")).getString();
  }

  Ref<Node> view = make<Node>();
  Ref<BattleGuessSoulWidget> widget;
};

TEST_F(SoulDisplayTest, ShowsBothTeamsAndClosesByATap) {
  const Value three = Value::map({{"Soul_I051", 1}, {"Soul_I002", 7}, {"Soul_I029", 3}});
  show({{"me", side(true, {fighter(1, "Model_H001", three), fighter(4, "Model_H003", Value::map({{"Soul_I015", 2}})),
                           fighter(6, "Model_H006", {}), fighter(2, "Model_H007", three, true)})},
        {"you", side(false, {fighter(2, "Model_H006", Value::map({{"Soul_I052", 5}}))})}});
  takePicture("Souls");
  // Only the two best of three souls are shown.
  EXPECT_EQ(skillAt("hero1.soul1"), "Rallying Cry");
  EXPECT_EQ(skillAt("hero1.soul2"), "Bellows");
  EXPECT_EQ(skillAt("hero2.soul1"), "Proud Thorns");
  EXPECT_EQ(cell("f1")->child("hero2.soul2")->findDescendant("name"), nullptr);
  EXPECT_EQ(cell("f2")->child("hero1.soul1")->findDescendant("name"), nullptr) << "substitutes must not be shown";

  bool isClosed = false;
  widget->onClosed = [&] { isClosed = true; };
  Stage::touch(TouchEventType::kBegan, {20, 20});
  Stage::touch(TouchEventType::kEnded, {20, 20});
  EXPECT_TRUE(isClosed);
  EXPECT_TRUE(view->getChildren().empty());
}

TEST_F(SoulDisplayTest, KnowsWhetherThereIsAnythingToShow) {
  const Value souls = Value::map({{"Soul_I029", 1}});
  const Value none = fighter(1, "Model_H001", {});
  const struct {
    const char* name;
    Value side;
    bool expected;
  } cases[] = {
      {"nobody", side(true, {}), false},
      {"no souls", side(true, {none}), false},
      {"a substitute's", side(true, {none, none, none, none, none, none, fighter(0, "Model_H001", souls, true)}), true},
      {"a later wave's", side(true, {none, none, none, none, none, none, fighter(1, "Model_H001", souls)}), false}};
  for (const auto& c : cases) {
    auto one = make<BattleGuessSoulWidget>(make<Node>().get());
    one->setSoulForPlayer("me", c.side);
    EXPECT_EQ(one->canShowSouls(), c.expected) << c.name;
  }
}

TEST_F(SoulDisplayTest, ABossStandsAlone) {
  Value boss = side(false, {});
  boss.set("figure", "Model_M014");
  show({{"me", side(true, {fighter(2, "Model_H001", Value::map({{"Soul_I002", 7}}))})}, {"you", boss}}, "6v0");
  takePicture("SoulsBoss");
  EXPECT_NE(cell("boss"), nullptr);
  EXPECT_EQ(cell("e1"), nullptr);
}

}  // namespace
