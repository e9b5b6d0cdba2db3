#include <stdexcept>

#include "StageTest.h"
#include "engine/nodes/Actions.h"
#include "tests/EveryTest.h"

using ActionsTest = StageTest;

TEST_F(ActionsTest, ASequenceCarriesLeftOverTimeIntoTheNextStep) {
  Ref<Node> node = add({0, 0}, {});
  node->runAction(act::sequence({act::moveTo(0.5f, {50, 0}), act::delay(0.25f), act::moveBy(1, {0, 100})}));
  Stage::step(1);
  EXPECT_NEAR(node->getPosition().x, 50, 1e-3);
  EXPECT_NEAR(node->getPosition().y, 25, 1e-3);
  Stage::step(1);
  EXPECT_NEAR(node->getPosition().y, 100, 1e-3);
  EXPECT_EQ(node->getNumberOfRunningActions(), 0u);
}

TEST_F(ActionsTest, RelativeMovesAddUpAndRepeatWithoutDrift) {
  Ref<Node> node = add({100, 100}, {});
  node->runAction(act::moveBy(1, {10, 0}));
  node->runAction(act::moveBy(2, {0, 20}));
  node->runAction(act::jumpBy(2, {6, 0}, 50, 4));
  Stage::step(0.5);
  Stage::step(1.5);
  EXPECT_NEAR(node->getPosition().x, 116, 1e-3);
  EXPECT_NEAR(node->getPosition().y, 120, 1e-3);

  Vec2 home = node->getPosition();
  node->runAction(act::repeat(act::sequence({act::moveBy(0.1f, {0, 7.3f}), act::moveBy(0.1f, {0, -7.3f})}), 500));
  for (int i = 0; i < 1010; ++i) Stage::step(0.1);
  EXPECT_EQ(node->getPosition(), home);
}

TEST_F(ActionsTest, AStoppedActionNeverCallsBack) {
  Ref<Node> node = add({}, {});
  int calls = 0;
  auto count = [&] { ++calls; };
  node->runAction(act::sequence({act::call(count), act::call([&] { node->stopAllActions(); }), act::call(count)}));
  node->runAction(act::call(count));
  node->runAction(act::sequence({act::delay(1), act::call(count)})->tagWith(7));
  Stage::step(2);
  EXPECT_EQ(calls, 1);
  node->runAction(act::sequence({act::delay(1), act::call(count)})->tagWith(7));
  node->stopActionByTag(7);
  Stage::step(2);
  EXPECT_EQ(calls, 1);
}

TEST_F(ActionsTest, ActionsMayRemoveTheirNodeAndOthers) {
  Ref<Node> other = add({}, {});
  other->runAction(act::sequence({act::delay(0.1f), act::call([&] { scene->removeAllChildren(); }), act::delay(1)}));
  for (int i = 0; i < 3; ++i)
    add({}, {})->runAction(act::repeatForever(act::sequence({act::fadeOut(0.3f), act::fadeIn(0.3f)})));
  add({}, {})->runAction(act::sequence(
      {act::delay(0.1f), act::removeSelf(), act::call([] { FAIL() << "the actions of a removed node go on"; })}));
  Stage::step(0.1);
  Stage::step(0.1);
  EXPECT_TRUE(scene->getChildren().empty());
}

TEST_F(ActionsTest, WaitForTheStageAndEndWhenTheNodeLeavesIt) {
  Ref<Node> node = make<Node>();
  node->runAction(act::moveTo(1, {10, 0}));
  Stage::step(5);
  EXPECT_EQ(node->getPosition().x, 0);
  scene->addChild(node);
  Stage::step(0.5);
  EXPECT_EQ(node->getPosition().x, 5);
  node->removeFromParent();
  EXPECT_EQ(node->getNumberOfRunningActions(), 0u);
}

TEST_F(ActionsTest, OneActionRunsOnSeveralNodes) {
  Ref<Node> a = add({0, 0}, {}), b = add({100, 0}, {});
  Ref<Action> move = act::easeOut(act::moveBy(1, {10, 0}), 2);
  a->runAction(move);
  b->runAction(move);
  Stage::step(0.25);
  EXPECT_NEAR(a->getPosition().x, 5, 1e-3);
  EXPECT_NEAR(b->getPosition().x, 105, 1e-3);
}

TEST_F(ActionsTest, RepeatingWhatTakesNoTimeRunsOnceAFrame) {
  int calls = 0;
  add({}, {})->runAction(act::repeatForever(act::call([&] { ++calls; })));
  Stage::step(0.1);
  Stage::step(0.1);
  EXPECT_EQ(calls, 2);
}

TEST_F(ActionsTest, AnActionThatThrowsEndsAndTheOthersGoOn) {
  expectError("broken");
  Ref<Node> node = add({}, {});
  int tries = 0;
  node->runAction(act::repeatForever(act::call([&] {
    ++tries;
    throw std::runtime_error("broken");
  })));
  node->runAction(act::moveTo(0.2f, {10, 0}));
  for (int i = 0; i < 4; ++i) Stage::step(0.1);
  EXPECT_EQ(tries, 1);
  EXPECT_EQ(node->getPosition().x, 10);
}

TEST_F(ActionsTest, AnEmptyGroupIsAnError) {
  EXPECT_THROW(act::sequence({}), std::invalid_argument);
  EXPECT_THROW(act::spawn({}), std::invalid_argument);
}
