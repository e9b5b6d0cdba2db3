#include <gmock/gmock.h>

#include <random>

#include "engine/drawing/LoadPixels.h"
#include "engine/drawing/PixelPicture.h"
#include "engine/nodes/Image.h"
#include "engine/nodes/Text.h"
#include "engine/stage/Stage.h"

namespace {

// Draws a stage in memory and looks at its pixels. The pictures stay in the build folder.
class DrawingTest : public testing::Test {
 protected:
  DrawingTest() { open(); }
  ~DrawingTest() override { Stage::close(); }

  void open(int frameWidth = 1136, int frameHeight = 640) {
    Stage::open({.back = StageBack::kMemory, .frameWidth = frameWidth, .frameHeight = frameHeight});
    scene = make<Panel>(Stage::getWindowSize());
    scene->setBackgroundColor(Color::hex(0x204060));
    Stage::replaceScene(scene);
  }

  template <class T>
  Ref<T> add(const Ref<T>& node, Vec2 position) {
    node->setPosition(position);
    scene->addChild(node);
    return node;
  }

  Ref<Panel> addBox(Vec2 position, Size size, uint32_t color) {
    auto box = make<Panel>(size);
    box->setBackgroundColor(Color::hex(color));
    return add(box, position);
  }

  void draw(std::string_view suffix = "") {
    Stage::step(0);
    std::string test = testing::UnitTest::GetInstance()->current_test_info()->name(), problem;
    std::string path = BUILD_DIR "/drawing-" + test + std::string(suffix) + ".png";
    ASSERT_TRUE(Stage::saveScreenshot(path));
    picture = loadPixels(path, problem);
    ASSERT_TRUE(picture) << problem;
  }

  // Returns the colour of a pixel as 0xrrggbb. Pixels are counted from the lower left.
  uint32_t at(float x, float y) const { return picture->at(int(x), picture->height() - 1 - int(y)) & 0xffffff; }

  static constexpr uint32_t kGround = 0x204060, kRed = 0xff0000;
  Ref<Panel> scene;
  Ref<Pixels> picture;
};

// Makes a picture of 3 x 3 pixels: a green cross, with a white corner at the upper left and three red ones.
Ref<Picture> makeFlag() {
  constexpr uint8_t kR = 0, kG = 1, kW = 2;
  constexpr uint8_t cells[] = {kW, kG, kR, kG, kG, kG, kR, kG, kR};
  std::vector<uint8_t> rgba;
  for (uint8_t cell : cells) {
    for (int channel = 0; channel < 4; ++channel)
      rgba.push_back(channel == 3 || cell == kW || cell == channel ? 255 : 0);
  }
  return Pictures::fromPixels("test flag", 3, 3, rgba.data());
}

Ref<Image> makeFlagImage(Size size) {
  auto image = make<Image>();
  image->setPicture(makeFlag());
  image->setContentSize(size);
  return image;
}

}  // namespace

TEST_F(DrawingTest, PanelsShowWhereTheyAreAndCutTheirChildren) {
  auto window = add(make<Panel>(Size{100, 50}), {200, 100});
  window->setClipping(true);
  auto inside = addBox({50, 0}, {300, 300}, kRed);
  inside->changeParent(window.get());
  draw();
  EXPECT_EQ(at(100, 100), kGround);
  EXPECT_EQ(at(240, 120), kGround);
  EXPECT_EQ(at(250, 100), kRed);
  EXPECT_EQ(at(299, 149), kRed);
  EXPECT_EQ(at(300, 149), kGround);
  EXPECT_EQ(at(299, 150), kGround);
}

TEST_F(DrawingTest, ColoursOfNodesMultiply) {
  struct {
    const char* name;
    void (*change)(Node&);
    uint32_t expected;
  } const cases[] = {
      {"plain", [](Node&) {}, 0xffffff},
      {"tint", [](Node& n) { n.setColor(Color::hex(0xff8000)); }, 0xff8000},
      {"half seen", [](Node& n) { n.setOpacity(127.5f); }, 0x8f9faf},
      {"dark", [](Node& n) { n.setBrightness(0.5f); }, 0x7f7f7f},
      {"transform",
       [](Node& n) {
         n.setColorTransform({1, 0, 0, 1});
       },
       0xff0000},
      {"grey after tint", [](Node& n) { n.setColor(Color::hex(0x00ff00)), n.setGray(true); }, 0x959595},
  };
  float x = 100;
  for (const auto& test : cases) test.change(*addBox({x, 100}, {40, 40}, 0xffffff)), x += 50;
  draw();
  x = 120;
  for (const auto& test : cases) {
    uint32_t seen = at(x, 120);
    for (int shift : {0, 8, 16}) {
      EXPECT_NEAR(int(seen >> shift & 255), int(test.expected >> shift & 255), 2) << test.name;
    }
    x += 50;
  }
}

TEST_F(DrawingTest, PicturesTurnMirrorAndGrow) {
  add(makeFlagImage({60, 60}), {100, 100});
  add(makeFlagImage({60, 60}), {200, 100})->setFlipped(true, false);
  add(makeFlagImage({60, 60}), {300, 100})->setScale(1, -1);
  add(makeFlagImage({60, 60}), {400, 100})->setRotation(90);
  add(makeFlagImage({30, 30}), {500, 100})->setScale(2);
  draw();
  EXPECT_EQ(at(72, 128), 0xffffffu);
  EXPECT_EQ(at(228, 128), 0xffffffu);
  EXPECT_EQ(at(272, 72), 0xffffffu);
  EXPECT_EQ(at(428, 128), 0xffffffu) << "a turn by 90 degrees must go clockwise";
  EXPECT_EQ(at(472, 128), 0xffffffu);
  for (float x : {100, 200, 300, 400, 500}) EXPECT_EQ(at(x, 100), 0x00ff00u) << "the picture's middle at " << x;
  for (float x : {68, 132}) EXPECT_EQ(at(x, 100), kGround);
}

TEST_F(DrawingTest, NineSliceFramesKeepTheirCorners) {
  auto frame = add(makeFlagImage({90, 40}), {200, 200});
  frame->setCapInsets({1, 1, 1, 1});
  draw();
  EXPECT_EQ(at(155, 219), 0xffffffu);
  EXPECT_EQ(at(156, 219), 0x00ff00u);
  EXPECT_EQ(at(244, 180), kRed);
  EXPECT_EQ(at(243, 181), 0x00ff00u);
}

// Large frames are stretched while they are drawn, and what their middle covers isn't drawn at all. They must look like
// frames that are drawn whole.
TEST_F(DrawingTest, LargeFramesLookLikeSmallOnes) {
  struct {
    const char* picture;
    float opacity;
  } const cases[] = {{"bg_popup.png", 255}, {"bg_light.png", 127.5f}, {"itemrect_lan.png", 255}, {"bg_band.png", 255}};
  scene->setBackgroundColor(Color::hex(kRed));
  for (const auto& test : cases) {
    scene->removeAllChildren();
    auto frame = add(make<Image>(test.picture), {500, 340});
    frame->setContentSize({600, 400});
    frame->setOpacity(test.opacity);
    draw();
    const Pixels& source = *static_cast<const PixelPicture&>(*frame->getPicture()).getPixels();
    Ref<Pixels> whole = stretchFrame(source, frame->getCapInsets(), 600, 400);
    int strange = 0;
    for (int y = -2; y < 402; ++y) {
      for (int x = -2; x < 602; ++x) {
        uint32_t expected = blendPixel(0xff000000 | kRed, fadePixel(whole->at(x, y), uint32_t(test.opacity)));
        uint32_t seen = picture->at(200 + x, 100 + y);
        for (int shift : {0, 8, 16}) strange += std::abs(int(seen >> shift & 255) - int(expected >> shift & 255)) > 3;
      }
    }
    EXPECT_EQ(strange, 0) << "wrong colours in " << test.picture;
  }
}

TEST_F(DrawingTest, LargeFramesMirrorAndShrinkWithTheirCorners) {
  auto frame = add(make<Image>("bg_light.png"), {500, 300});
  frame->setContentSize({800, 400});
  for (float scale : {1.1f, 0.7f, 0.4f, -1.f}) {
    frame->setScale(scale, std::abs(scale));
    draw();
    // In this picture, the upper left corner is cut off and lets the ground through. The lower left one is nearly
    // whole.
    EXPECT_EQ(at(500 - 394 * scale, 300 + 196 * std::abs(scale)), kGround) << "scaled by " << scale;
    EXPECT_NE(at(500 - 392 * scale, 300 - 190 * std::abs(scale)), kGround) << "scaled by " << scale;
    EXPECT_GT(at(500, 300), 0xd00000u) << "scaled by " << scale;
  }
}

TEST_F(DrawingTest, PicturesSqueezedToNothingLeaveNoTrace) {
  for (Size size : {Size{60, 60}, Size{800, 400}}) {
    for (Vec2 scale : {Vec2{0, 0}, Vec2{1, 0}, Vec2{1e-6f, 1}}) {
      auto frame = add(make<Image>("bg_light.png"), {500.5f, 300.5f});
      frame->setContentSize(size);
      frame->setScale(scale.x, scale.y);
    }
  }
  draw();
  for (float step : {-20, -1, 0, 1, 20}) EXPECT_EQ(at(500 + step, 300), kGround);
}

TEST_F(DrawingTest, AnOutlineIsAsWideAsAskedOnAllSides) {
  auto label = add(make<Text>("■", 60), {100, 100});
  for (float width : {1.f, 2.5f, 6.f}) {
    label->setLook({.color = Color::hex(0x000000), .outline = TextLook::Outline{Color::hex(0x00ff00), width}});
    scene->setBackgroundColor(Color::hex(0x000000));
    draw();
    for (Vec2 way : {Vec2{1, 0}, Vec2{-1, 0}, Vec2{0, 1}, Vec2{0, -1}}) {
      float green = 0;
      for (float step = 0; step < 60; ++step) green += float(at(100 + way.x * step, 100 + way.y * step) >> 8) / 255;
      EXPECT_NEAR(green, width, 0.2f) << "the outline's width towards " << way.x << ", " << way.y;
    }
  }
}

TEST_F(DrawingTest, MasksAndSectorsShowTheirPart) {
  auto mask = add(make<Mask>("asset/ui/common/img_common_pure_white.png"), {100, 100});
  mask->setHole({20, 20}, {20, 20});
  auto hole = add(make<Mask>("asset/ui/common/img_common_pure_white.png", true), {200, 100});
  hole->setHole({20, 20}, {20, 20});
  for (Node* node : {mask.get(), hole.get()}) addBox({0, 0}, {40, 40}, kRed)->changeParent(node);
  for (bool clockwise : {true, false}) {
    auto quarter = add(make<RadialImage>(), {clockwise ? 300.f : 400.f, 120});
    quarter->setPicture(makeFlag());
    quarter->setContentSize({60, 60});
    quarter->setPercent(25);
    quarter->setClockwise(clockwise);
  }
  draw();
  EXPECT_EQ(at(120, 120), kRed);
  EXPECT_EQ(at(105, 105), kGround);
  EXPECT_EQ(at(220, 120), kGround);
  EXPECT_EQ(at(205, 105), kRed);
  EXPECT_EQ(at(325, 145), kRed) << "the quarter must begin at the top and go clockwise";
  EXPECT_EQ(at(275, 145), kGround);
  EXPECT_EQ(at(375, 145), 0xffffffu);
  EXPECT_EQ(at(425, 145), kGround);
}

// Only what has changed is drawn anew. The frame must look as if all of it were.
TEST_F(DrawingTest, AFrameLooksTheSameWhateverWasBefore) {
  std::mt19937 random(7);
  auto number = [&](int most) { return int(random() % most); };
  std::vector<Ref<Node>> nodes;
  for (int step = 0; step < 40; ++step) {
    for (int i = 0; i < 4; ++i) {
      Ref<Node> node =
          number(3) ? Ref<Node>(make<Image>("item" + std::to_string(number(9)))) : make<Text>("勇者 12", 24);
      node->setOpacity(float(100 + number(2) * 155));
      nodes.push_back(add(node, {float(number(1100)), float(number(600))}));
    }
    for (int i = 0; i < 3; ++i) {
      Node& node = *nodes[number(int(nodes.size()))];
      switch (number(5)) {
        case 0: node.setPosition(float(number(1100)), float(number(600))); break;
        case 1: node.setRotation(float(number(360))); break;
        case 2: node.setScale(0.5f + number(3) * 0.5f); break;
        case 3: node.setZOrder(number(5)); break;
        case 4: node.removeFromParent(); break;
      }
    }
    Stage::step(0);
  }
  draw("-changed");
  Ref<Pixels> changed = picture;
  Stage::replaceScene(nullptr);
  Stage::step(0);
  Stage::replaceScene(scene);
  draw("-fresh");
  for (int y = 0; y < changed->height(); ++y) {
    ASSERT_TRUE(std::equal(changed->row(y), changed->row(y) + changed->width(), picture->row(y))) << "row " << y;
  }
}

TEST_F(DrawingTest, ALargerWindowShowsFinerPictures) {
  add(make<Image>("btn_yellow.png"), {200, 300});
  add(make<Text>("Confirm 确定", 24), {200, 300});
  draw("-small");
  int small = picture->width();
  open(2272, 1280);
  add(make<Image>("btn_yellow.png"), {200, 300});
  add(make<Text>("Confirm 确定", 24), {200, 300});
  draw("-large");
  EXPECT_EQ(picture->width(), 2 * small);
  EXPECT_EQ(at(2 * 20, 2 * 20), kGround);
  // The button and its shadow are 61 points high, and each point has two rows of pixels here.
  int rows = 0;
  for (int y = 2 * 260; y < 2 * 340; ++y) rows += at(2 * 200, float(y)) != kGround;
  EXPECT_NEAR(rows, 2 * 61, 3);
}

// If a picture is turned by a fraction of a degree, long stretches of its edge lie between two rows of its pixels.
// Rounding must not lead to a row outside the picture.
TEST_F(DrawingTest, TurnedPicturesReadOnlyTheirOwnPixels) {
  std::vector<uint8_t> rgba;
  for (int i = 0; i < 8 * 8; ++i) rgba.insert(rgba.end(), {255, 0, 0, 255});
  auto image = make<Image>();
  image->setPicture(Pictures::fromPixels("test red", 8, 8, rgba.data()));
  image->setContentSize({1100, 600});
  add(image, {568, 320});
  for (float degrees : {0.01f, 0.05f, 0.1f, 0.2f, -0.01f, -0.1f, 179.95f, 180.1f}) {
    image->setRotation(degrees);
    draw();
    int strange = 0;
    for (int y = 30; y < 610; ++y)
      for (int x = 30; x < 1106; ++x) strange += at(float(x), float(y)) != kRed;
    EXPECT_EQ(strange, 0) << "wrong pixels, with a turn by " << degrees << " degrees";
  }
}

// In a turned or skewed box, a plain colour is drawn as a picture of a single pixel.
TEST_F(DrawingTest, TurnedBoxesAreOfOneColor) {
  auto panel = make<Panel>(Size{1700, 300});
  panel->setBackgroundColor(Color::hex(0xff0000));
  panel->setAnchorPoint({0.5f, 0.5f});
  panel->setSkew({0, -4});
  add(panel, {568, 320});
  draw();
  int strange = 0;
  for (int y = 230; y < 410; ++y)
    for (int x = 0; x < 1136; ++x) strange += at(float(x), float(y)) != kRed;
  EXPECT_EQ(strange, 0);
}
