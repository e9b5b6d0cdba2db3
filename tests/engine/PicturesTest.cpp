#include <gmock/gmock.h>

#include <set>
#include <thread>

#include "StageTest.h"
#include "TemporaryFolder.h"
#include "engine/drawing/Picture.h"
#include "engine/drawing/PixelPicture.h"
#include "foundation/Log.h"
#include "foundation/Split.h"
#include "tests/EveryTest.h"

namespace {

class PicturesTest : public StageTest {
 protected:
  PicturesTest() {
    setLogSink([this](LogLevel, std::string_view line) { log.emplace_back(line); });
  }
  ~PicturesTest() override {
    // The sink holds this fixture's address, so it must be gone before the log is destroyed.
    setLogSink(nullptr);
    Pictures::setStandIns(Pictures::StandIns::kDrawn);
  }

  static const Pixels& pixelsOf(const Ref<Picture>& picture) {
    // The cast is unchecked: the picture must not be null and must really be a PixelPicture.
    return *static_cast<PixelPicture&>(*picture).getPixels();
  }

  // Writes a picture of 4 x 2 pixels: green in the leftmost column, otherwise red above and blue below.
  static void writeSheetPicture(std::string_view name) {
    // The content is a PPM in plain text although callers give it a name ending in .png, so these
    // tests need a loader that goes by the content and not by the ending.
    constexpr char ppm[] = "P3 4 2 255  0 255 0  255 0 0  255 0 0  255 0 0   0 255 0  0 0 255  0 0 255  0 0 255 ";
    Files::write(name, ppm);
  }

  TemporaryFolder folder;
  std::vector<std::string> log;
};

}  // namespace

TEST_F(PicturesTest, ABrokenFileIsReportedOnceAndReplaced) {
  expectError("sheet.plist");
  Files::write("asset/ui/broken.png", "no picture");
  Files::write("asset/ui/drawn.svg", "<svg width='20'");
  Files::write("asset/ui/sheet.png", "no picture");
  // The dict is still open when the plist ends on the third line. That is where the 3 in the
  // expected log line comes from.
  Files::write("asset/ui/sheet.plist", "<plist>\n<dict>\n</plist>");
  // The second round asks for the same names again and must add nothing to the log. The file
  // drawn.svg is asked for as drawn.png, so a drawing is also found under the name of an image.
  for (int i = 0; i < 2; ++i) {
    EXPECT_TRUE(Pictures::get("asset/ui/broken.png")->isStandIn());
    EXPECT_TRUE(Pictures::get("asset/ui/drawn.png")->isStandIn());
  }
  EXPECT_FALSE(Pictures::addSheet("asset/ui/sheet.plist"));
  using testing::HasSubstr;
  // ElementsAre fixes both the number and the order of the lines: four requests for two broken
  // pictures and one for the sheet give three lines.
  EXPECT_THAT(log,
              testing::ElementsAre(HasSubstr("ui/broken.png"), HasSubstr("ui/drawn"), HasSubstr("ui/sheet.plist:3")));
}

TEST_F(PicturesTest, OnlyDrawingAnswersForMissingFiles) {
  EXPECT_FALSE(Pictures::exists("btn_yellow.png"));
  EXPECT_EQ(Pictures::get("btn_yellow.png")->getSize(), (Size{180, 62}));
  EXPECT_EQ(Pictures::get("asset/scene/bg_x.png")->getSize(), (Size{1386, 852}));
  // Two missing pictures with different names must not look alike, so their colours are compared
  // at the same point.
  EXPECT_NE(pixelsOf(Pictures::get("itembg_lan.png")).at(50, 50),
            pixelsOf(Pictures::get("itembg_hong.png")).at(50, 50));
  Pictures::setStandIns(Pictures::StandIns::kNamedBoxes);
  EXPECT_EQ(Pictures::get("btn_yellow.png")->getSize(), (Size{180, 62}));
  Pictures::setStandIns(Pictures::StandIns::kOff);
  EXPECT_FALSE(Pictures::get("btn_yellow.png"));
  EXPECT_THAT(log, testing::IsEmpty());
}

// The three frames cover a plain cut, a turned one and one whose transparent border was cut off.
// Pixels are compared as alpha, red, green, blue, so 0xffff0000 is opaque red.
TEST_F(PicturesTest, SheetsGiveTheirFramesAsTheyWere) {
  writeSheetPicture("asset/ui/test.png");
  Files::write("asset/ui/test.plist", R"(<plist><dict><key>frames</key><dict>
    <key>plain.png</key><dict><key>frame</key><string>{{1,0},{2,2}}</string></dict>
    <key>turned.png</key><dict><key>frame</key><string>{{0,0},{1,2}}</string><key>rotated</key><true/></dict>
    <key>trimmed.png</key><dict><key>textureRect</key><string>{{1,1},{1,1}}</string>
      <key>spriteOffset</key><string>{1,-1}</string><key>spriteSourceSize</key><string>{3,3}</string></dict>
    </dict></dict></plist>)");
  ASSERT_TRUE(Pictures::addSheet("asset/ui/test.plist"));
  EXPECT_TRUE(Pictures::exists("plain.png"));
  // The frame starts at column 1, so its point (1, 1) is the sheet's point (2, 1), which is blue.
  EXPECT_EQ(pixelsOf(Pictures::get("plain.png")).at(1, 1), 0xff0000ff);
  // The frame's size of 1 x 2 is that of the upright picture. In the sheet it covers 2 x 1 pixels,
  // green and then red. Turned back, the right end becomes the top: red above green.
  const Pixels& turned = pixelsOf(Pictures::get("turned.png"));
  EXPECT_EQ(turned.width(), 1);
  EXPECT_EQ(turned.at(0, 0), 0xffff0000)
      << "the sheet holds this picture turned by 90 degrees, so it must be turned back";
  EXPECT_EQ(turned.at(0, 1), 0xff00ff00);
  const Pixels& trimmed = pixelsOf(Pictures::get("trimmed.png"));
  EXPECT_EQ(trimmed.width(), 3);
  // The single blue pixel would lie at (1, 1), the middle of the 3 x 3 picture. The offset {1,-1}
  // counts upwards, so it moves the pixel one to the right and one down, to (2, 2), and leaves the
  // middle transparent.
  EXPECT_EQ(trimmed.at(1, 1), 0u);
  EXPECT_EQ(trimmed.at(2, 2), 0xff0000ff);

  Pictures::collectGarbage();
  EXPECT_EQ(Pictures::get("plain.png")->getSize(), (Size{2, 2}))
      << "the sheet must be read again for a picture that was dropped";
}

TEST_F(PicturesTest, LoadsInTheBackground) {
  writeSheetPicture("asset/ui/late.png");
  std::vector<Size> got;
  for (const char* name : {"asset/ui/late.png", "btn_blue.png"}) {
    Pictures::getAsync(name, [&](const Ref<Picture>& picture) { got.push_back(picture->getSize()); });
  }
  // No handler may run inside getAsync itself, not even for the name that has no file.
  EXPECT_THAT(got, testing::IsEmpty());
  // Stepping and sleeping together give the loading real time and the stage frames to run. If the
  // pictures don't come within 2000 rounds, the check below fails instead of the test hanging.
  for (int i = 0; i < 2000 && got.size() < 2; ++i) {
    Stage::step(0.001);
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  }
  EXPECT_THAT(got, testing::ElementsAre(Size{4, 2}, Size{180, 62}));
}

TEST_F(PicturesTest, ALargeDrawingIsCoarseUntilTheBackgroundHasMadeIt) {
  Files::write("asset/scene/large.svg",
               "<svg width='800' height='600'><rect width='800' height='600' fill='#f00'/></svg>");
  const auto& picture = static_cast<const PixelPicture&>(*Pictures::get("asset/scene/large.png"));
  // The first draft is smaller than the 800 pixels of the drawing but already has its colour.
  EXPECT_LT(picture.getDraft()->width(), 800);
  EXPECT_EQ(picture.getDraft()->at(20, 20), 0xffff0000);
  // No frame is stepped here, so the finer draft must appear without the help of the stage.
  for (int i = 0; i < 2000 && picture.getDraft()->width() < 800; ++i)
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  EXPECT_EQ(picture.getDraft()->at(799, 599), 0xffff0000);

  // While this object exists, getDraft() must give the full width at once, so no loop is needed
  // for the check below.
  PixelPicture::Patience patience;
  EXPECT_EQ(static_cast<PixelPicture&>(*Pictures::get("asset/scene/bg_patient.png")).getDraft()->width(), 1386);
}

// Every line of the table leads to a drawing that can be drawn.
TEST_F(PicturesTest, AllStandInsCanBeDrawn) {
  std::set<std::string> seen;
  std::string tables;
  // The added line break keeps the last line of one table from running into the first line of the
  // next.
  for (const std::string& file : Files::listWithAdditions("asset/art/standins.csv"))
    tables += Files::readText(file).value() + "\n";
  for (const std::string& line : split(tables, "\n")) {
    std::vector<std::string> fields = split(line, ",");
    // The order of the conditions matters: fields 1 and 2 may be read only once there are known to
    // be three. Rows that lead to a pair already seen are skipped, so a drawing shared by many
    // names is made once.
    if (line.starts_with('#') || fields.size() < 3 || !seen.insert(fields[1] + fields[2]).second) continue;
    std::string name = fields[0];
    // A star stands for a varying part of a name, so a digit is put in to get a name that can be
    // asked for: "a*_*.png" becomes "a7_7.png".
    for (size_t star; (star = name.find('*')) != std::string::npos;) name.replace(star, 1, "7");
    EXPECT_GT(pixelsOf(Pictures::get(name)).width(), 0) << line;
  }
  EXPECT_THAT(log, testing::IsEmpty());
}
