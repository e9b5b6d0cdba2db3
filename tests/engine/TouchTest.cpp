#include "StageTest.h"
#include "engine/nodes/TouchLayer.h"

namespace {

// Nodes write what they hear: "a" for the node, then b(egan), m(oved), e(nded), c(ancelled).
class TouchTest : public StageTest {
 protected:
  Ref<Node> button(std::string name, Rect box, Node* parent = nullptr) {
    Ref<Node> node = add({box.x, box.y}, {box.width, box.height}, parent);
    node->setName(name);
    node->setTouchEnabled(true);
    node->addTouchEventListener(
        [this, name](Node*, TouchEventType type) { heard += name + "bmec"[static_cast<int>(type)] + " "; });
    return node;
  }
  void down(Vec2 p) { Stage::touch(TouchEventType::kBegan, p); }
  void move(Vec2 p) { Stage::touch(TouchEventType::kMoved, p); }
  void up(Vec2 p) { Stage::touch(TouchEventType::kEnded, p); }
  std::string hear() { return std::exchange(heard, ""); }

  std::string heard;
};

class ClippingNode : public Node {
 protected:
  bool isClipping() const override { return true; }
};

}  // namespace

TEST_F(TouchTest, TheTopmostTakesItAndSwallowingEndsTheSearch) {
  Ref<Node> a = button("a", {0, 0, 100, 100}), b = button("b", {0, 0, 100, 100}), c = button("c", {0, 0, 100, 100});
  c->setSwallowTouches(false);
  down({50, 50});
  move({51, 50});
  up({51, 50});
  EXPECT_EQ(hear(), "cb bb cm bm ce be ");
  a->setZOrder(1);
  down({50, 50});
  up({50, 50});
  EXPECT_EQ(hear(), "ab ae ");
}

TEST_F(TouchTest, HiddenDisabledFlatAndClippedAwayNodesTakeNothing) {
  Ref<Node> below = button("x", {0, 0, 100, 100});
  Ref<Node> hidden = add({}, {});
  hidden->setVisible(false);
  button("a", {0, 0, 100, 100}, hidden.get());
  button("b", {0, 0, 100, 100})->setEnabled(false);
  button("c", {0, 0, 100, 100})->setScale(0);
  Ref<Node> window = make<ClippingNode>();
  window->setContentSize({20, 20});
  scene->addChild(window);
  button("d", {0, 0, 100, 100}, window.get());
  down({50, 50});
  up({50, 50});
  EXPECT_EQ(hear(), "xb xe ");
  EXPECT_EQ(Stage::findTouchTarget({50, 50}), below.get());
}

TEST_F(TouchTest, GoingUpOutsideIsNoClickUnlessTheFingerHardlyMoved) {
  Ref<Node> a = button("a", {0, 0, 100, 100});
  down({90, 50});
  up({150, 50});
  EXPECT_EQ(hear(), "ab ac ");
  down({99, 50});
  a->setScale(0.9f);
  up({99, 50});
  EXPECT_EQ(hear(), "ab ae ");
}

TEST_F(TouchTest, EachBeganGetsOneEndWhateverHappensMeanwhile) {
  Ref<Node> a = button("a", {0, 0, 100, 100});
  down({50, 50});
  a->removeFromParent();
  EXPECT_EQ(hear(), "ab ac ");
  up({50, 50});
  EXPECT_EQ(hear(), "");

  scene->addChild(a);
  down({50, 50});
  Stage::tellLifeEvent(Stage::LifeEvent::kResignActive);
  up({50, 50});
  EXPECT_EQ(hear(), "ab ac ");

  down({50, 50});
  a->setVisible(false);
  up({50, 50});
  EXPECT_EQ(hear(), "ab ac ");
}

TEST_F(TouchTest, LosingTheFocusInAHandlerEndsTheTouchForAll) {
  button("a", {0, 0, 100, 100});
  Ref<Node> top = button("b", {0, 0, 100, 100});
  top->setSwallowTouches(false);
  top->addTouchEventListener([&](Node*, TouchEventType type) {
    heard += type == TouchEventType::kCancelled ? "bc " : "bb ";
    if (type == TouchEventType::kBegan) Stage::tellLifeEvent(Stage::LifeEvent::kResignActive);
  });
  down({50, 50});
  EXPECT_EQ(hear(), "bb bc ");
}

TEST_F(TouchTest, AHandlerMayCloseItsScreen) {
  Ref<Node> screen = add({}, {});
  button("a", {0, 0, 100, 100}, screen.get());
  Ref<Node> top = button("b", {0, 0, 100, 100}, screen.get());
  top->setSwallowTouches(false);
  top->addTouchEventListener([&](Node* sender, TouchEventType type) {
    if (type != TouchEventType::kEnded) return;
    screen->removeFromParent();
    screen = nullptr;
    heard += sender->getName() + "! ";
  });
  top = nullptr;
  down({50, 50});
  up({50, 50});
  EXPECT_EQ(hear(), "ab ac b! ");
}

TEST_F(TouchTest, LayersWithAPriorityComeFirstAndMayRefuse) {
  button("a", {0, 0, 100, 100});
  Ref<TouchLayer> layer = make<TouchLayer>();
  bool takes = false;
  layer->began = [&](Vec2) { return takes; };
  layer->ended = [&](Vec2) { heard += "layer "; };
  layer->setPriority(-1);
  scene->addChild(layer, -5);
  down({50, 50});
  up({50, 50});
  EXPECT_EQ(hear(), "ab ae ");
  takes = true;
  down({50, 50});
  up({5000, 50});
  EXPECT_EQ(hear(), "layer ");
}

TEST_F(TouchTest, OneFingerWinsUnlessSeveralAreAllowed) {
  button("a", {0, 0, 100, 100});
  button("b", {200, 0, 100, 100});
  auto both = [&] {
    Stage::touch(TouchEventType::kBegan, {50, 50}, 0);
    Stage::touch(TouchEventType::kBegan, {250, 50}, 1);
    Stage::touch(TouchEventType::kEnded, {250, 50}, 1);
    Stage::touch(TouchEventType::kEnded, {50, 50}, 0);
    return hear();
  };
  EXPECT_EQ(both(), "ab ae ");
  Stage::setMultiTouch(true);
  EXPECT_EQ(both(), "ab bb be ae ");
  Stage::touch(TouchEventType::kBegan, {50, 50}, 0);
  Stage::touch(TouchEventType::kBegan, {60, 50}, 1);
  Stage::touch(TouchEventType::kEnded, {60, 50}, 1);
  EXPECT_EQ(hear(), "ab ");
}

TEST_F(TouchTest, AnAreaMayBeSlanted) {
  Ref<Node> tile = button("a", {100, 100, 100, 100});
  tile->setTouchArea({{0, 0}, {50, 0}, {100, 100}, {50, 100}});
  EXPECT_EQ(Stage::findTouchTarget({110, 190}), nullptr);
  EXPECT_EQ(Stage::findTouchTarget({150, 150}), tile.get());
}

TEST_F(TouchTest, ObserversSeeEveryTouchAndTakeNoneAway) {
  button("a", {0, 0, 100, 100});
  int id = Stage::addTouchObserver([&](TouchEventType, Vec2) { heard += "seen "; });
  down({50, 50});
  Stage::removeTouchObserver(id);
  up({50, 50});
  EXPECT_EQ(hear(), "seen ab ae ");
}
