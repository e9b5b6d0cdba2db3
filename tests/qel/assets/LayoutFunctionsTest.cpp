#include "engine/nodes/Text.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/style/TypedText.h"
#include "tests/engine/StageTest.h"

class LayoutFunctionsTest : public StageTest {
 protected:
  Node* put(float x, float width, float anchor, Node* parent = nullptr) {
    Ref<Node> node = add({x, 0}, {width, 20}, parent);
    node->setAnchorPoint({anchor, 0});
    return node.get();
  }
  static float x(const Node* node) { return node->getPosition().x; }
};

TEST_F(LayoutFunctionsTest, RowsStartAtTheirFirstNode) {
  Node *a = put(100, 50, 0), *b = put(7, 40, 0.5f), *c = put(7, 10, 1);
  GameStyle::arrangeWidgetsHorizontally({a, 10, b, c});
  EXPECT_EQ(x(a), 100);
  EXPECT_EQ(x(b), 180);
  EXPECT_EQ(x(c), 210);

  Node *last = put(500, 50, 1), *before = put(7, 40, 0);
  GameStyle::arrangeWidgetsHorizontallyRTL({last, 10, before});
  EXPECT_EQ(x(before), 400);

  // A missing node ends the row. A node that stands alone stays where it is.
  GameStyle::arrangeWidgetsHorizontally({a, static_cast<Node*>(nullptr), c});
  GameStyle::arrangeWidgetsHorizontally({c});
  EXPECT_EQ(x(c), 210);
}

TEST_F(LayoutFunctionsTest, HiddenChildrenTakeNoRoom) {
  Node* row = put(0, 300, 0);
  Node *a = put(10, 50, 0, row), *hidden = put(0, 50, 0, row), *b = put(0, 50, 0, row), *c = put(0, 50, 0, row);
  hidden->setVisible(false);
  GameStyle::autoArrangeWidgetsHorizontally(row, 5);
  EXPECT_EQ(x(b), 65);
  EXPECT_EQ(x(c), 120);
  GameStyle::autoCenteredHorizontally(row);
  EXPECT_EQ(GameStyle::getNodeVisibleRectCenter(row).x, 150);
  GameStyle::autoRightJustified(row);
  EXPECT_EQ(GameStyle::getNodeVisibleRect(row).right(), 300);
  GameStyle::distributeChildrenHorizontally(row);
  EXPECT_EQ(x(a), 0);
  EXPECT_EQ(x(b), 150);
  EXPECT_EQ(x(c), 300);
  EXPECT_EQ(GameStyle::getNodeVisibleRect(hidden), Rect());
}

TEST_F(LayoutFunctionsTest, ScalesNeverDivideByNothing) {
  Node* window = put(0, 200, 0);
  Node* wide = put(0, 250, 0, window);
  GameStyle::autoShrinkContainerByWidth(window);
  EXPECT_FLOAT_EQ(window->getScaleX(), 0.8f);
  GameStyle::autoScaleWidgetByWidth(wide, 500);
  EXPECT_EQ(wide->getScaleX(), 2);
  GameStyle::autoScaleWidgetByWidth(wide, 500, {.max = 1});
  EXPECT_EQ(wide->getScaleX(), 1);

  Node* empty = put(0, 0, 0, window);
  empty->setContentSize({});
  GameStyle::autoScaleWidgetByWidth(empty, 100);
  GameStyle::addToCenterWithAutoScale(window, Ref<Node>(empty));
  EXPECT_EQ(empty->getScaleX(), 1);

  window->setContentSize({200, 200});
  Ref<Node> picture = add({0, 0}, {100, 50});
  GameStyle::addToCenterWithAutoScale(window, picture);
  EXPECT_EQ(picture->getScaleX(), 2);
  GameStyle::addToCenterWithAutoScale(window, picture, true);
  EXPECT_EQ(picture->getScaleX(), 4);
}

TEST_F(LayoutFunctionsTest, ALargeFirstLetterIsAWholeCharacterAndACapital) {
  auto first = make<Text>("", 40), rest = make<Text>("", 20);
  GameStyle::capitalizeTheFirstLetter(first.get(), rest.get(), "King");
  EXPECT_EQ(first->getFontSize(), 40);
  GameStyle::capitalizeTheFirstLetter(first.get(), rest.get(), "格斗之王");
  EXPECT_EQ(first->getString(), "格");
  EXPECT_EQ(rest->getString(), "斗之王");
  EXPECT_EQ(first->getFontSize(), 20);
}

TEST_F(LayoutFunctionsTest, AMissingNodeInARankIsTheCallersMistake) {
  Node* node = put(0, 10, 0);
  EXPECT_THROW(GameStyle::autoRankUI(nullptr, node, 0), std::invalid_argument);
  EXPECT_THROW(GameStyle::autoRankUICenterAnchor(node, nullptr, 0), std::invalid_argument);
}

TEST_F(LayoutFunctionsTest, WhatAPlayerTypedNeverRunsOverItsField) {
  constexpr Size kField{200, 50};
  const auto label = make<Text>("", 18);
  label->setTextArea(kField);
  for (const std::string& typed : {std::string("Hoot"), std::string(60, 'W'),
                                   std::string("N\no\nt\no\nn\ne\nl\ni\nn\ne"), std::string("Hoot"), std::string()}) {
    GameStyle::showTypedText(label.get(), typed);
    const float scale = label->getScaleX();
    EXPECT_FLOAT_EQ(label->getHeight() * scale, kField.height);
    EXPECT_EQ(scale == 1, typed.size() < 5) << typed;
    const auto letters = make<Text>(label->getString(), 18);
    letters->setTextArea({label->getWidth(), 0});
    EXPECT_LE(letters->getHeight() * scale, kField.height) << typed;
  }
  GameStyle::showTypedText(label.get(), "No" + std::string(58, '\n') + "more");
  EXPECT_EQ(label->getScaleX(), 1) << "empty lines must take no room, so the text needn't shrink";
}
