#include <gtest/gtest.h>

#include "engine/drawing/Painter.h"
#include "engine/nodes/Node.h"

namespace {

// Notes which nodes are drawn, and how.
class Sketch : public Painter {
 public:
  void drawPicture(const Picture&, const Rect&, const Rect&, bool, bool) override {}
  void drawNineSlice(const Picture&, const Rect&, const Rect&) override {}
  void fillBox(const Rect&, Color) override {}
  void drawSector(const Picture&, const Rect&, float, float) override {}
  void pushClip(const Rect&) override {}
  void popClip() override {}
  void pushMask(const Picture&, const Rect&, bool) override {}
  void popMask() override {}
  float getPixelScale() const override { return 1; }
  void askFinerFrame() override {}

  std::string order;
  Tone last;
};

class Dot : public Node {
 public:
  explicit Dot(std::string_view name) { setName(name); }

 protected:
  void draw(Painter& painter) override {
    Sketch& sketch = static_cast<Sketch&>(painter);
    sketch.order += getName();
    sketch.last = sketch.tone;
  }
};

}  // namespace

TEST(NodeLook, OpacityAndTintReachChildrenOnRequestAllElseAlways) {
  Ref<Node> parent = make<Dot>("p"), child = make<Dot>("c");
  parent->addChild(child);
  parent->setOpacity(51);
  parent->setColor({255, 0, 255});
  parent->setColorTransform({1, 1, 0.5f, 0.5f});
  parent->setBrightness(0.5f);
  child->setOpacity(127.5f);
  Sketch sketch;
  parent->visit(sketch);
  EXPECT_EQ(sketch.last.factors, (Color{0.5f, 0.5f, 0.25f, 0.25f}));
  EXPECT_FALSE(sketch.last.gray);
  parent->setCascade(true);
  parent->setGray(true);
  parent->visit(sketch);
  EXPECT_EQ(sketch.last.factors, (Color{0.5f, 0, 0.25f, 0.05f}));
  EXPECT_TRUE(sketch.last.gray);
  // The node's look must not last for the node that is drawn next.
  EXPECT_EQ(sketch.tone, Tone());
}

TEST(NodeLook, ChildrenBelowZeroLieBehindTheirParent) {
  Ref<Node> parent = make<Dot>("p");
  parent->addChild(make<Dot>("a"));
  parent->addChild(make<Dot>("b"), -1);
  parent->addChild(make<Dot>("c"), 1);
  parent->getChildByName("a")->addChild(make<Dot>("d"));
  Sketch sketch;
  parent->visit(sketch);
  EXPECT_EQ(sketch.order, "bpadc");
}
