#include <gmock/gmock.h>

#include "StageTest.h"
#include "TemporaryFolder.h"
#include "engine/drawing/TextImage.h"
#include "engine/nodes/RichText.h"
#include "engine/nodes/Text.h"
#include "engine/stage/StageLoop.h"
#include "engine/stage/StageProbe.h"
#include "foundation/Log.h"

TEST(Text, HasItsSizeAsSoonAsItIsSet) {
  Text text("12", 20);
  Size two = text.getContentSize();
  EXPECT_EQ(two.height, 24);
  text.setString("1212");
  EXPECT_FLOAT_EQ(text.getWidth(), 2 * two.width);
  text.setFontSize(40);
  EXPECT_FLOAT_EQ(text.getWidth(), 4 * two.width);
  text.setString("勇者");
  EXPECT_FLOAT_EQ(text.getWidth(), 80);
  text.setString("");
  EXPECT_EQ(text.getWidth(), 0);
}

TEST(Text, KeepsItsLatinLettersInEachLanguage) {
  const float width = Text("Will", 20).getWidth();
  for (const char* language : {"ZH_TW", "JA", "ZH_CN"}) {
    setTextLanguage(language);
    EXPECT_FLOAT_EQ(Text("Will", 20).getWidth(), width) << language;
  }
}

// Each login opens the fonts anew, so the old ones have to go.
TEST(Text, LetsGoOfTheFontsThatItHadBefore) {
  WeakRef<Font> before;
  {
    const Ref<Font> font = Font::get("content");
    before = font;
    TextImage::get(U"Will", font, 20, {}, 1);
  }
  setTextLanguage("ZH_CN");
  TextImage::dropIdle();
  EXPECT_FALSE(before.lock());
}

struct WrapCase {
  const char* name;
  const char* text;
  float width;
  int lines;
};

class WrapTest : public testing::TestWithParam<WrapCase> {};

TEST_P(WrapTest, GivesTheLines) {
  Text text(GetParam().text, 20);
  text.setTextArea({GetParam().width, 0});
  EXPECT_EQ(text.getLineCount(), GetParam().lines);
  EXPECT_EQ(text.getHeight(), GetParam().lines * 24);
}

INSTANTIATE_TEST_SUITE_P(Text, WrapTest,
                         testing::Values(WrapCase{"FreeWidth", "one two three", 0, 1},
                                         WrapCase{"BetweenWords", "wwww wwww wwww", 100, 3},
                                         WrapCase{"ALongWordAnywhere", "wwwwwwwwwwwwwwww", 100, 3},
                                         WrapCase{"ChineseAnywhere", "勇者踏上旅途", 60, 2},
                                         WrapCase{"NoCommaAtALineStart", "勇者踏，上", 60, 2},
                                         WrapCase{"NoQuoteAtALineEnd", "勇者“踏上旅", 60, 3},
                                         WrapCase{"NoSmallKanaAtALineStart", "ファファアア", 60, 3},
                                         WrapCase{"OwnLineBreaks", "a\nb\n\nc", 500, 4}),
                         [](const auto& info) { return std::string(info.param.name); });

TEST(Text, ShrinksIntoItsArea) {
  Text text("Quite a long caption", 30);
  text.setTextArea({100, 40});
  EXPECT_GT(text.getLineCount(), 1);
  text.setShrinkToFit(true);
  EXPECT_EQ(text.getLineCount(), 1);
  EXPECT_EQ(text.getContentSize(), (Size{100, 40}));
}

TEST(Text, ABrokenFontFileIsReportedOnceAndReplaced) {
  TemporaryFolder folder;
  Files::write("asset/font/broken.ttf", "no font");
  std::vector<std::string> log;
  setLogSink([&](LogLevel, std::string_view line) { log.emplace_back(line); });
  for (int i = 0; i < 2; ++i) {
    Text text("勇者", 20);
    text.setFont("asset/font/broken.ttf");
    EXPECT_FLOAT_EQ(text.getWidth(), 40);
  }
  setLogSink(nullptr);
  EXPECT_THAT(log, testing::ElementsAre(testing::HasSubstr("font/broken.ttf")));
}

TEST(NumberText, TakesItsDigitsFromAPaintedFont) {
  TemporaryFolder folder;
  Files::write("asset/font/test.png",
               "P3 4 2 255  255 0 0  255 0 0  0 0 255  0 0 255   255 0 0  255 0 0  0 0 255  0 0 255 ");
  Files::write("asset/font/test.fnt",
               "common lineHeight=10 base=8\npage id=0 file=\"test.png\"\n"
               "char id=49 x=0 y=0 width=2 height=2 xoffset=0 yoffset=0 xadvance=4\n"
               "char id=50 x=2 y=0 width=2 height=2 xoffset=0 yoffset=0 xadvance=6\n");
  auto number = make<NumberText>("1221", "asset/font/test.fnt", 20);
  EXPECT_EQ(number->getContentSize(), (Size{40, 20}));
  number->setNumberFont("asset/font/missing.fnt");
  EXPECT_EQ(number->getHeight(), 24) << "without its own font, the number must be shown in the text font";
}

TEST(RichText, ReadsItsMarkup) {
  const char* const good[] = {
      "plain & simple",
      "<font face='content' size=\"30\" color = '#ff0000'>big <font size='10'>small</font></font>",
      "<outline color='#000000' size='2'>a</outline><br/>b<br />c",
  };
  for (const char* markup : good) EXPECT_TRUE(RichText::create(markup)) << markup;
  const char* const broken[] = {"<font size='20'>", "a < b", "</text><text>", "<font color='red'>a</font>",
                                "<b>bold</b>"};
  for (const char* markup : broken) EXPECT_FALSE(RichText::create(markup)) << markup;

  Ref<RichText> text = RichText::create("<font size='30'>勇</font>者<br/>12");
  EXPECT_NEAR(text->getWidth(), 50, 0.01);
  EXPECT_NEAR(text->getHeight(), 36 + 24, 0.01);
  EXPECT_EQ(text->getCharacterCount(), 4);
  Size size = text->getContentSize();
  text->setShownCharacters(1);
  EXPECT_EQ(text->getContentSize(), size) << "the text must keep its size while only some letters are shown";
  EXPECT_FALSE(text->setString("<font"));
  EXPECT_EQ(text->getLineCount(), 2) << "broken markup must leave the old text";
  text->renderContent(30);
  EXPECT_EQ(text->getLineCount(), 3);
}

TEST(RichText, KnowsWhetherALineEndsWithinAPhrase) {
  const Ref<RichText> text = RichText::create("他來了。走吧。");
  text->renderContent(80);
  EXPECT_FALSE(text->splitsPhrase());
  text->renderContent(60);
  EXPECT_TRUE(text->splitsPhrase());
}

using RichTextTest = StageTest;

TEST_F(RichTextTest, AnEmptiedLabelOfFixedSizeIsDrawnAnew) {
  auto text = make<Text>("12");
  text->setTextArea({100, 40});
  scene->addChild(text);
  StageLoop::takeRedraw();
  text->setString("");
  EXPECT_TRUE(StageLoop::takeRedraw());
}

TEST_F(RichTextTest, OnlyLinksTakeTouches) {
  Ref<RichText> text = RichText::create("勇者勇者<link url='view://shop'>勇者</link>");
  text->setAnchorPoint({0, 0});
  std::string opened;
  text->setLinkHandler([&](const std::string& url) { opened = url; });
  scene->addChild(text);
  auto tapAt = [](Vec2 point) {
    Stage::touch(TouchEventType::kBegan, point);
    Stage::touch(TouchEventType::kEnded, point);
  };
  tapAt({40, 12});
  EXPECT_EQ(opened, "");
  tapAt({100, 12});
  EXPECT_EQ(opened, "view://shop");
}
