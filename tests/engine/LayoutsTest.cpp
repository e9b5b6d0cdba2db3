#include <gmock/gmock.h>

#include "TemporaryFolder.h"
#include "engine/files/Files.h"
#include "engine/stage/StageProbe.h"
#include "engine/widgets/Layouts.h"
#include "engine/widgets/ScrollViews.h"
#include "engine/widgets/Widgets.h"
#include "foundation/Log.h"
#include "tests/EveryTest.h"

using testing::ElementsAre;
using testing::EndsWith;

namespace {

class LayoutsTest : public testing::Test {
 protected:
  LayoutsTest() {
    setLogSink([this](LogLevel, std::string_view line) { log.emplace_back(line); });
  }
  ~LayoutsTest() override {
    setLogSink(nullptr);
    Layouts::setTextSource(nullptr);
    Layouts::setStyleSource(nullptr);
  }
  static void write(std::string_view name, std::string_view xml) {
    Files::write("asset/ui/" + std::string(name) + ".xml", xml);
  }

  TemporaryFolder folder;
  std::vector<std::string> log;
};

}  // namespace

TEST_F(LayoutsTest, BuildsAScreen) {
  Layouts::setTextSource([](std::string_view key) { return "<" + std::string(key) + ">"; });
  Layouts::setStyleSource([](Node& node, std::string_view style) {
    if (style == "title") static_cast<Text&>(node).setFontSize(40);
  });
  write("mail", R"(
    <Layer name="mail" size="1136,640">
      <Panel name="main" ref="0.5,0.5" at="0,10" anchor="0.5,0.5" size="760,480">
        <Text name="txt_title" at="380,440" fs="30" style="title" text="@Mail_Title"/>
        <ListView name="list" at="20,60" size="720,300" gap="5">
          <Node size="720,50"/>
          <Button name="btn" size="100,50" text="Claim" show="false"/>
        </ListView>
      </Panel>
    </Layer>)");
  Ref<Node> mail = Layouts::load("asset/ui/mail.csb");
  EXPECT_THAT(log, ElementsAre());
  Node* main = mail->child("main");
  EXPECT_EQ(main->getBoundingBox(), (Rect{188, 90, 760, 480}));
  EXPECT_EQ(main->getUserValue("ref"), Value::list({0.5, 0.5}));
  Text* title = mail->child<Text>("main.txt_title");
  EXPECT_EQ(title->getString(), "<Mail_Title>");
  EXPECT_EQ(title->getFontSize(), 30);
  Button* button = mail->child<Button>("main.list.btn");
  EXPECT_EQ(button, mail->child("main.list.1"));
  EXPECT_EQ(button->getTitleText(), "Claim");
  EXPECT_FALSE(button->isVisible());
  EXPECT_EQ(button->getPosition().y, 25);

  // Changing one screen's nodes doesn't change the next screen.
  title->setString("changed");
  EXPECT_EQ(Layouts::load("asset/ui/mail")->child<Text>("main.txt_title")->getString(), "<Mail_Title>");
}

TEST_F(LayoutsTest, SharedFramesAreUsedAndFilled) {
  write("frame", R"(<Panel size="100,100"><Text name="title" text="?"/><Node name="body" size="80,80"/></Panel>)");
  write("popup", R"(
    <Layer size="200,200">
      <Use name="main" file="asset/ui/frame.csb" at="50,50">
        <Set node="title" text="Mail"/>
        <Set node="body"><Node name="inside" ref="1,1"/></Set>
        <Node name="more"/>
      </Use>
    </Layer>)");
  Ref<Node> popup = Layouts::load("asset/ui/popup");
  EXPECT_EQ(popup->child<Text>("main.title")->getString(), "Mail");
  EXPECT_EQ(popup->child("main.body.inside")->getPosition(), (Vec2{80, 80}));
  EXPECT_TRUE(popup->child("main.more"));
  EXPECT_EQ(popup->child("main")->getPosition(), (Vec2{50, 50}));
}

TEST_F(LayoutsTest, WhatIsWrongIsLoggedWithItsLineAndTheRestStands) {
  expectError("wrong.xml");
  write("wrong", R"(<Layer>
  <Buton name="a" at="1,2"/>
  <Text name="b" txt="x" percent="3"/>
  <Image name="c" opacity="half"/>
  <Use file="asset/ui/wrong"/>
  <Set node="nobody" show="false"/>
</Layer>)");
  Ref<Node> root = Layouts::load("asset/ui/wrong.csb");
  EXPECT_THAT(log, ElementsAre(EndsWith("wrong.xml:2: unknown kind \"Buton\"; did you mean \"Button\"?"),
                               EndsWith("wrong.xml:3: Text has no \"percent\""),
                               EndsWith("wrong.xml:3: unknown attribute \"txt\"; did you mean \"text\"?"),
                               EndsWith("wrong.xml:4: opacity=\"half\": expected a number"), EndsWith("uses itself"),
                               EndsWith("wrong.xml:6: no node \"nobody\" to set")));
  EXPECT_EQ(root->child("a")->getPosition(), (Vec2{1, 2}));
  EXPECT_EQ(root->child("c")->getOpacity(), 255);
}

TEST_F(LayoutsTest, AMissingOrBrokenFileGivesAnEmptyNodeAndOneLine) {
  expectError("missing.xml");
  expectError("broken.xml");
  write("broken", "<Layer>\n<Node></Layer>");
  for (const char* name : {"asset/ui/broken.csb", "asset/ui/missing.csb"}) {
    log.clear();
    EXPECT_EQ(Layouts::load(name)->getContentSize(), (Size{1136, 640}));
    Layouts::load(name);
    EXPECT_EQ(log.size(), 1u);
  }
  EXPECT_FALSE(Layouts::exists("asset/ui/missing"));
  EXPECT_TRUE(Layouts::exists("asset/ui/broken"));
}
