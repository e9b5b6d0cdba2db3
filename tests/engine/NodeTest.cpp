#include <memory>

#include "StageTest.h"
#include "engine/nodes/Node.h"

namespace {

using NodeTest = StageTest;

// Notes when nodes come onto the stage ("+name") and leave it ("-name").
struct Diary {
  void watch(Node& node) {
    std::string name = node.getName();
    node.addStageHandler(Node::StageEvent::kEnter, [text = text, name] { *text += "+" + name; });
    node.addStageHandler(Node::StageEvent::kExit, [text = text, name] { *text += "-" + name; });
  }
  // Shared, since some nodes leave the stage only after the test.
  std::shared_ptr<std::string> text = std::make_shared<std::string>();
};

Ref<Node> named(std::string_view name) {
  Ref<Node> node = make<Node>();
  node->setName(name);
  return node;
}

std::string namesOf(const Node& node) {
  std::string names;
  for (const Ref<Node>& child : node.getChildren()) names += child->getName();
  return names;
}

}  // namespace

TEST_F(NodeTest, EntersAndLeavesBeforeTheCallReturnsOuterNodesFirstInAndLastOut) {
  Diary diary;
  Ref<Node> a = named("a"), b = named("b");
  diary.watch(*a);
  diary.watch(*b);
  a->addChild(b);
  EXPECT_EQ(*diary.text, "");
  scene->addChild(a);
  EXPECT_EQ(*diary.text, "+a+b");
  a->removeFromParent();
  EXPECT_EQ(*diary.text, "+a+b-b-a");
}

TEST_F(NodeTest, AnEnterHandlerFindsTheWholeTreeOnTheStage) {
  Ref<Node> view = named("view"), slot = named("slot");
  view->addChild(slot);
  int entered = 0;
  view->addStageHandler(Node::StageEvent::kEnter, [&] {
    Ref<Node> inner = named("inner");
    inner->addStageHandler(Node::StageEvent::kEnter, [&] { ++entered; });
    slot->addChild(inner);
    EXPECT_EQ(entered, 1);
  });
  scene->addChild(view);
  EXPECT_EQ(entered, 1);
}

TEST_F(NodeTest, MovingToAnotherParentIsNoExit) {
  Diary diary;
  Ref<Node> from = add({100, 0}, {}), to = add({0, 50}, {}), node = named("n");
  node->setPosition(10, 10);
  diary.watch(*node);
  from->addChild(node);
  node->changeParent(to.get(), true);
  EXPECT_EQ(node->getParent(), to.get());
  EXPECT_EQ(node->getPosition(), (Vec2{110, -40}));
  EXPECT_EQ(*diary.text, "+n");
}

TEST_F(NodeTest, HandlersMayRemoveAndAddAnything) {
  Ref<Node> outer = named("outer"), inner = named("inner"), late = named("late");
  outer->addChild(inner);
  outer->addStageHandler(Node::StageEvent::kEnter, [&] { outer->removeFromParent(); });
  inner->addStageHandler(Node::StageEvent::kEnter,
                         [] { FAIL() << "a node enters the stage, though its parent has left it"; });
  scene->addChild(outer);
  EXPECT_FALSE(outer->isRunning());

  Ref<Node> host = add({}, {}), leaving = named("leaving");
  Diary diary;
  diary.watch(*late);
  leaving->addStageHandler(Node::StageEvent::kExit, [&] { host->addChild(late); });
  host->addChild(leaving);
  host->removeFromParent();
  EXPECT_EQ(*diary.text, "+late-late");
}

TEST_F(NodeTest, ARemovedNodeLivesToTheEndOfTheFrame) {
  Ref<Node> node = named("n");
  WeakRef<Node> watcher = node;
  scene->addChild(node);
  node = nullptr;
  scene->removeAllChildren();
  EXPECT_TRUE(watcher);
  Stage::step(0);
  EXPECT_FALSE(watcher);
}

TEST_F(NodeTest, ChildrenStandByZOrderThenAsAdded) {
  Ref<Node> node = make<Node>();
  for (const char* name : {"a", "b", "c", "d"}) node->addChild(named(name));
  node->getChildByName("a")->setZOrder(5);
  node->getChildByName("d")->setZOrder(-1);
  EXPECT_EQ(namesOf(*node), "dbca");
  node->getChildByName("a")->setZOrder(0);
  EXPECT_EQ(namesOf(*node), "dabc");
}

TEST_F(NodeTest, IsFoundByPathAndName) {
  Ref<Node> main = named("main"), server = named("server"), button = named("enter_btn");
  server->addChild(button);
  main->addChild(server);
  scene->addChild(main);
  EXPECT_EQ(scene->child("main.server.enter_btn"), button.get());
  EXPECT_EQ(scene->child("main.nobody.enter_btn"), nullptr);
  EXPECT_EQ(scene->findDescendant("enter_btn"), button.get());
  EXPECT_EQ(button->describePath(), "scene.main.server.enter_btn");
}

TEST_F(NodeTest, PlacesItsAnchorAndTurnsClockwise) {
  Ref<Node> node = add({100, 100}, {40, 20});
  node->setAnchorPoint({0.5f, 0.5f});
  node->setScale(2, 1);
  EXPECT_EQ(node->getBoundingBox(), (Rect{60, 90, 80, 20}));
  node->setScale(1);
  node->setRotation(90);
  Vec2 rightEdge = node->convertToWorldSpace({40, 10});
  EXPECT_NEAR(rightEdge.x, 100, 1e-3);
  EXPECT_NEAR(rightEdge.y, 80, 1e-3);
  // A popup is scaled around its centre while its position stays its lower-left corner.
  node->setRotation(0);
  node->setIgnoreAnchorForPosition(true);
  node->setScale(0.5f);
  EXPECT_EQ(node->getBoundingBox(), (Rect{110, 105, 20, 10}));
}

TEST_F(NodeTest, AClonedTreeHasEverythingButHandlersAndActions) {
  Ref<Node> original = add({5, 6}, {7, 8});
  original->setTouchEnabled(true);
  original->setVisible(false);
  original->addTouchEventListener([](Node*, TouchEventType) { FAIL() << "the clone has its original's handler"; });
  original->addChild(named("child"), 3);
  Ref<Node> copy = original->clone();
  EXPECT_EQ(copy->getBoundingBox(), original->getBoundingBox());
  EXPECT_FALSE(copy->isVisible());
  ASSERT_TRUE(copy->child("child"));
  EXPECT_EQ(copy->child("child")->getZOrder(), 3);
  copy->setVisible(true);
  scene->addChild(copy);
  Stage::touch(TouchEventType::kBegan, {6, 7});
}

TEST_F(NodeTest, CannotBeItsOwnAncestor) {
  Ref<Node> outer = add({}, {}), inner = add({}, {}, outer.get());
  EXPECT_THROW(inner->addChild(outer), std::invalid_argument);
  EXPECT_EQ(inner->getParent(), outer.get());
}
