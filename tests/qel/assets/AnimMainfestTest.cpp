#include <gtest/gtest.h>

#include <thread>

#include "engine/drawing/Picture.h"
#include "engine/stage/Stage.h"
#include "foundation/Json.h"
#include "qel/assets/clips/AnimLoadUtils.h"
#include "tests/engine/TemporaryFolder.h"

TEST(AnimMainfest, NamesAFiguresOwnSheetAndThoseWhosePicturesItUses) {
  TemporaryFolder folder;
  Files::write("H001.xml",
               R"(<Skeleton><Bone name="a" image="fire.png"/><Bone name="b" image="smoke.png"/></Skeleton>)");
  Files::write("H001.plist", "<key>frames</key><key>arm.png</key>");
  Files::write("globalFire.plist", "<key>fire.png</key><key>smoke.png</key>");
  Files::write("M002.xml", R"(<Skeleton><Bone name="a" image="asset/anim/parts/star.svg"/></Skeleton>)");
  Files::write("effects.xml", R"(<Library><Image image="fire.png"/></Library>)");

  std::string command =
      "cmake -DFOLDER=" + folder.path() + " -DOUTPUT=" + folder.path("out.json") + " -P cmake/AnimMainfest.cmake";
  ASSERT_EQ(std::system(command.c_str()), 0);
  EXPECT_EQ(writeJson(parseJson(*Files::readText("out.json"))),
            R"({"H001.skel":["asset/anim/H001.plist","asset/anim/globalFire.plist"],"M002.skel":[]})");
}

TEST(AnimLoadUtils, SheetsComeInTheBackgroundAndOnlyTheLatestCallIsAnswered) {
  TemporaryFolder folder;
  std::vector<std::string> answered;
  for (const std::string name : {"Early", "Late"}) {
    Files::write("asset/anim/" + name + ".xml", R"(<Skeleton><Bone name="a"/></Skeleton>)");
    Files::write("asset/anim/" + name + ".svg", "<svg width='4' height='4'/>");
    Files::write("asset/anim/" + name + ".plist",
                 "<plist><dict><key>frames</key><dict><key>" + name +
                     "_arm.png</key><dict><key>frame</key><string>{{0,0},{2,2}}</string></dict></dict></dict></plist>");
    AnimLoadUtils::asyncLoadSkeletonAnimation(name + ".skel",
                                              [&](const std::string& path) { answered.push_back(path); });
  }
  EXPECT_TRUE(answered.empty());
  for (int i = 0; i < 2000 && !(Pictures::exists("Early_arm.png") && Pictures::exists("Late_arm.png")); ++i) {
    Stage::step(0.001);
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  }
  EXPECT_EQ(answered, std::vector<std::string>{"asset/anim/Late.skel"});
}
