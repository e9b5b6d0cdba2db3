#include "engine/nodes/Text.h"
#include "engine/widgets/ScrollViews.h"
#include "qel/assets/style/Motion.h"
#include "tests/engine/StageTest.h"

class MotionTest : public StageTest {
 protected:
  static void pass(double seconds) {
    for (double left = seconds; left > 1e-9; left -= 0.05) Stage::step(0.05);
  }
  static void press(Vec2 from, Vec2 to, TouchEventType end = TouchEventType::kEnded) {
    Stage::touch(TouchEventType::kBegan, from);
    pass(0.1);
    Stage::touch(TouchEventType::kMoved, to);
    Stage::touch(end, to);
    pass(0.1);
  }
};

TEST_F(MotionTest, APressShrinksTheNodeAndClicksUnlessTheFingerWandered) {
  Ref<Node> node = add({100, 100}, {200, 200});
  node->setScale(0.65f);
  int clicks = 0;
  bool isOpen = true;
  GameStyle::setBtnClickEffect(
      node.get(), [&](Node*, TouchEventType) { ++clicks; }, [&](Node*) { return isOpen; });
  Stage::touch(TouchEventType::kBegan, {150, 150});
  pass(0.1);
  EXPECT_NEAR(node->getScaleX(), 0.6f, 0.001);
  Stage::touch(TouchEventType::kEnded, {174, 150});
  EXPECT_EQ(clicks, 1);
  pass(0.1);
  EXPECT_NEAR(node->getScaleX(), 0.65f, 0.001);

  press({150, 150}, {175, 150});
  press({150, 150}, {150, 150}, TouchEventType::kCancelled);
  isOpen = false;
  press({150, 150}, {150, 150});
  EXPECT_EQ(clicks, 1);

  node->setScale(2);
  press({150, 150}, {150, 150});
  EXPECT_NEAR(node->getScaleX(), 0.65f, 0.001)
      << "the button must return to the scale that it had when it was first pressed";
}

struct MarqueeCase {
  const char* name;
  float labelWidth, anchor;
  bool isCentred;
  float atRest, afterTwelveSeconds;
};

class MarqueeTest : public MotionTest, public testing::WithParamInterface<MarqueeCase> {};

// The label scrolls in a box that is 200 points wide.
TEST_P(MarqueeTest, ScrollsOnlyWhatIsTooLong) {
  Ref<Node> window = add({0, 0}, {200, 40}), label = make<Text>("x", 20);
  label->setContentSize({GetParam().labelWidth, 20});
  label->setAnchorPoint({GetParam().anchor, 0.5f});
  GameStyle::textHorizontalScrollAction(window.get(), static_cast<Text*>(label.get()), "name", GetParam().isCentred);
  EXPECT_NEAR(label->getPosition().x, GetParam().atRest, 0.01);
  pass(10.5);
  EXPECT_NEAR(label->getPosition().x, GetParam().afterTwelveSeconds, 0.01);
}

INSTANTIATE_TEST_SUITE_P(Windows, MarqueeTest,
                         testing::Values(MarqueeCase{"TooLong", 300, 0, false, 0, -105},
                                         MarqueeCase{"TooLongFromItsMiddle", 300, 0.5f, true, 150, 45},
                                         MarqueeCase{"FitsAtTheLeft", 150, 0.5f, false, 75, 75},
                                         MarqueeCase{"FitsInTheMiddle", 150, 0.5f, true, 100, 100}),
                         [](const auto& info) { return std::string(info.param.name); });

TEST_F(MotionTest, AListTakesTouchesAgainWhateverBecomesOfItsRows) {
  auto list = make<ListView>();
  list->setContentSize({200, 300});
  scene->addChild(list);
  int ends = 0;
  GameStyle::runListViewOffHeightAction(list.get(), [&] { ++ends; });
  EXPECT_FALSE(list->isTouchEnabled());
  pass(0.05);
  EXPECT_TRUE(list->isTouchEnabled()) << "a list without rows must take touches at once";

  for (int i = 0; i < 5; ++i) {
    auto row = make<Node>();
    row->setContentSize({200, 40});
    list->pushItem(row);
  }
  GameStyle::runListViewOffHeightAction(list.get(), [&] { ++ends; });
  pass(0.1);
  EXPECT_FALSE(list->isTouchEnabled());
  list->removeAllItems();
  pass(0.1);
  EXPECT_TRUE(list->isTouchEnabled()) << "a list that was emptied meanwhile must take touches again";
  EXPECT_EQ(ends, 2);
}
