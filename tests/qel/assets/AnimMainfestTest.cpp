#include <gtest/gtest.h>

#include "foundation/Json.h"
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
