#include <gtest/gtest.h>

#include "engine/Image.h"
#include "engine/RichText.h"
#include "engine/Stage.h"
#include "engine/drawing/LoadPixels.h"

// A stage in memory whose picture is looked at, pixel by pixel where it matters. The pictures stay in the
// build folder.
class DrawingTest : public testing::Test {
 protected:
  DrawingTest() {
    Stage::open({.back = StageBack::kMemory});
    scene = make<Panel>(Stage::getWindowSize());
    scene->setBackgroundColor(Color::hex(0x204060));
    Stage::replaceScene(scene);
  }
  ~DrawingTest() override { Stage::close(); }

  template <class T>
  Ref<T> add(const Ref<T>& node, Vec2 position) {
    node->setPosition(position);
    scene->addChild(node);
    return node;
  }

  void draw() {
    Stage::step(0);
    std::string path = BUILD_DIR "/drawing-" +
                       std::string(testing::UnitTest::GetInstance()->current_test_info()->name()) + ".png",
                problem;
    ASSERT_TRUE(Stage::saveScreenshot(path));
    picture = loadPixels(path, problem);
    ASSERT_TRUE(picture) << problem;
  }

  // The colour at a design point, as 0xrrggbb.
  uint32_t at(float x, float y) const { return picture->at(int(x), picture->height() - 1 - int(y)) & 0xffffff; }

  Ref<Panel> scene;
  Ref<Pixels> picture;
};

TEST_F(DrawingTest, PanelsShowWhereTheyAreAndCutTheirChildren) {
  auto window = add(make<Panel>(Size{100, 50}), {200, 100});
  window->setClipping(true);
  auto inside = make<Panel>(Size{300, 300});
  inside->setBackgroundColor(Color::hex(0xff0000));
  inside->setPosition(50, 0);
  window->addChild(inside);
  draw();
  EXPECT_EQ(at(100, 100), 0x204060u);
  EXPECT_EQ(at(240, 120), 0x204060u);
  EXPECT_EQ(at(250, 100), 0xff0000u);
  EXPECT_EQ(at(299, 149), 0xff0000u);
  EXPECT_EQ(at(300, 149), 0x204060u);
  EXPECT_EQ(at(299, 150), 0x204060u);
}
