#include <gmock/gmock.h>

#include "engine/nodes/RichText.h"
#include "qel/assets/actions/ActionLibrary.h"
#include "tests/engine/StageTest.h"

using testing::ElementsAre;

class ActionLibraryTest : public StageTest {
 protected:
  Text* label(std::string_view text) {
    auto made = make<Text>(text, 20);
    made->setPosition(100, 100);
    scene->addChild(made);
    return made.get();
  }
  static void pass(double seconds) {
    for (double left = seconds; left > 1e-9; left -= 0.05) Stage::step(0.05);
  }
};

TEST_F(ActionLibraryTest, PopupsGrowFromTheirMiddleAndStayInPlace) {
  Ref<Node> panel = add({100, 50}, {400, 300});
  bool isOpen = false;
  panel->runAction(PopViewAction({}, [&] { isOpen = true; }));
  pass(0.05);
  EXPECT_LT(panel->getScaleX(), 1);
  Rect box = panel->getBoundingBox();
  EXPECT_NEAR(box.x + box.width / 2, 300, 0.01);
  pass(0.3);
  EXPECT_TRUE(isOpen);
  EXPECT_EQ(panel->getBoundingBox(), (Rect{100, 50, 400, 300}));
  EXPECT_EQ(panel->getOpacity(), 255);
}

TEST_F(ActionLibraryTest, QuickTapsLeaveTheNumberAsItWas) {
  Text* number = label("12");
  number->setColor({10, 20, 30});
  number->runAction(NumLabelScaleAction(number));
  pass(0.05);
  EXPECT_EQ(number->getColor(), (Color{24, 255, 0}));
  number->runAction(NumLabelScaleAction(number));
  int clicks = 0;
  number->runAction(ClickAction(number, [&] { ++clicks; }));
  number->runAction(ClickAction(number, [&] { ++clicks; }));
  pass(0.5);
  EXPECT_EQ(number->getScaleX(), 1);
  EXPECT_EQ(number->getColor(), (Color{10, 20, 30}));
  EXPECT_EQ(clicks, 2);
}

TEST_F(ActionLibraryTest, ARockedNodeEndsWhereItBegan) {
  Ref<Node> node = add({30, 40}, {10, 10});
  node->runAction(RockAction(4));
  pass(0.4);
  EXPECT_GT(node->getNumberOfRunningActions(), 0u);
  pass(0.1);
  EXPECT_EQ(node->getNumberOfRunningActions(), 0u);
  EXPECT_NEAR(node->getPosition().x, 30, 0.01);
  EXPECT_NEAR(node->getPosition().y, 40, 0.01);
}

TEST_F(ActionLibraryTest, APanelFadesAsOneWhateverItsOpacity) {
  Ref<Node> panel = add({0, 0}, {10, 10});
  panel->setColorTransform({1, 0.5f, 1, 0});
  panel->runAction(CascadeFadeTo(0.2f, 1));
  pass(0.1);
  EXPECT_NEAR(panel->getColorTransform().a, 0.5f, 0.01);
  pass(0.1);
  EXPECT_EQ(panel->getColorTransform(), (Color{1, 0.5f, 1, 1}));
}

struct RollCase {
  const char* name;
  int64_t from, to;
  size_t steps;
  std::vector<int64_t> first;
};

class NumberRollTest : public ActionLibraryTest, public testing::WithParamInterface<RollCase> {};

TEST_P(NumberRollTest, ShowsEachNumberOrAHundredSteps) {
  Text* number = label("0");
  std::vector<int64_t> shown;
  bool hasEnded = false;
  number->runAction(ScrollNumberAction({.node = number,
                                        .startNum = GetParam().from,
                                        .endNum = GetParam().to,
                                        .refreshFunc = [&](int64_t n) { shown.push_back(n); },
                                        .endFunc = [&] { hasEnded = true; }}));
  EXPECT_FALSE(number->isVisible());
  pass(0.2 * double(GetParam().steps) + 0.1);
  ASSERT_EQ(shown.size(), GetParam().steps);
  shown.resize(GetParam().first.size());
  EXPECT_EQ(shown, GetParam().first);
  EXPECT_TRUE(hasEnded);
  EXPECT_TRUE(number->isVisible());
  EXPECT_EQ(number->getString(), std::to_string(GetParam().to));
  EXPECT_EQ(scene->getChildren().size(), 1u);
}

INSTANTIATE_TEST_SUITE_P(Rolls, NumberRollTest,
                         testing::Values(RollCase{"Up", 5, 8, 3, {6, 7, 8}}, RollCase{"DownShowsOneMore", 8, 5, 1, {9}},
                                         RollCase{"FarGoesInEvenSteps", 0, 5000, 100, {50, 100, 150}}),
                         [](const auto& info) { return std::string(info.param.name); });

TEST_F(ActionLibraryTest, ANewRollEndsTheOneBeforeAndLeavesOthersAlone) {
  Text *left = label("1"), *right = label("2");
  std::vector<std::string> ended;
  auto roll = [&](Text* node, const char* name) {
    node->runAction(SimpleScrollNumberAction(
        {.node = node, .startNum = 1, .endNum = 3, .endFunc = [&ended, name](Text* label, int64_t end) {
           label->setString(std::to_string(end));
           ended.push_back(name);
         }}));
  };
  roll(left, "left");
  roll(right, "right");
  pass(0.1);
  roll(left, "left again");
  EXPECT_THAT(ended, ElementsAre("left"));
  pass(0.6);
  EXPECT_THAT(ended, ElementsAre("left", "right", "left again"));
  EXPECT_EQ(right->getString(), "3");
}

TEST_F(ActionLibraryTest, TheTypewriterShowsOneMoreCharacterEachTime) {
  Ref<RichText> text = RichText::create("<font size='20'>Hello</font>");
  text->renderContent();
  scene->addChild(text);
  text->setShownCharacters(0);
  std::vector<int> shown;
  text->runAction(TypeWriterAction(0.1f, 5));
  for (int i = 0; i < 5; ++i) {
    pass(0.1);
    shown.push_back(text->getShownCharacters());
  }
  EXPECT_THAT(shown, ElementsAre(1, 2, 3, 4, 5));
}
