/*
 * Checks that the drawings of places follow the tint they are made with. A drawing is made as SVG
 * text for a tint and then either compared as text or drawn small and measured at single points.
 * Brightness is compared between two drawings or with a wide margin, so small changes to the art
 * don't break the tests.
 */
#include <gtest/gtest.h>

#include "StageTest.h"
#include "engine/drawing/ArtDrawing.h"
#include "engine/drawing/LoadPixels.h"
#include "engine/files/Files.h"

namespace {

class PlacesTest : public StageTest {
 protected:
  PlacesTest() { Files::setRoots(SOURCE_DIR "/assets", ""); }

  static constexpr uint32_t kDay = 0x4a8fe8, kNight = 0x1c2a66;

  static std::string drawingOf(std::string_view name, uint32_t tint) {
    // A name without a drawing gives an empty text here instead of an exception.
    return makeArt(name, "", {Color::hex(tint), ""}).value_or("");
  }

  // Returns the brightness of a point, from 0 to 255. The point is given in the size at which places are shown.
  static int brightnessAt(const std::string& drawing, int x, int y) {
    // The drawing is made at a sixth of the shown size of 1386 x 852, which keeps the tests quick.
    // The point (693, 600) is thus read at column 115 of row 100. x must stay below 1386 and y
    // below 852.
    uint32_t pixel = drawSvg(drawing, 231, 142)->row(y / 6)[x / 6];
    return ((pixel >> 16 & 255) + (pixel >> 8 & 255) + (pixel & 255)) / 3;
  }
};

}  // namespace

TEST_F(PlacesTest, NightDarkensSkyAndGroundAndLightsTheLamps) {
  std::string day = drawingOf("battle-campus", kDay), night = drawingOf("battle-campus", kNight);
  EXPECT_LT(brightnessAt(night, 780, 20), brightnessAt(day, 780, 20) / 2) << "the sky must be much darker at night";
  EXPECT_LT(brightnessAt(night, 693, 600), brightnessAt(day, 693, 600) * 2 / 3) << "the ground must be darker at night";
  EXPECT_GT(brightnessAt(night, 680, 170), 200) << "the clock's face must shine at night";
}

TEST_F(PlacesTest, ATintWithoutALightOfItsOwnTakesTheNearest) {
  // The whole SVG texts are compared, so the tint itself must not leave a trace in the drawing.
  EXPECT_EQ(drawingOf("battle-campus", 0x102050), drawingOf("battle-campus", kNight));
}

TEST_F(PlacesTest, ADrawingInsideAnotherLiesInTheSameLight) {
  int alone = brightnessAt(drawingOf("battle-square", kNight), 693, 450);
  // The square lies 212 lower inside the other drawing, so both measurements hit the same spot.
  // The tolerance of 12 allows for edges that fall differently on the small pixels.
  EXPECT_NEAR(brightnessAt(drawingOf("story-night", kNight), 693, 450 + 212), alone, 12);
}
