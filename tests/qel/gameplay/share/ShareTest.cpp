#include "tests/support/PlayingTest.h"

class ShareTest : public PlayingTest {};

TEST_F(ShareTest, APictureOfThePlayerBringsAPresentOnceADay) {
  tap("entries.share");
  takePicture("share");
  tapAndWait("share_bottom_bar.btn_save");
  EXPECT_EQ(topView(), "getRewardView") << screen();
  pressBack();
  tapAndWait("share_bottom_bar.btn_save");
  EXPECT_EQ(topView(), "shareView") << screen();
}

TEST_F(ShareTest, TheRewardsButtonsWaitForTheirEntrance) {
  open("getRewardShareView", Value::map({{"amount", 50}}));
  step(2);
  takePicture("reward-share");
  EXPECT_EQ(text("get_num"), "50");
  tap("btn_ok");
  EXPECT_EQ(getCloseData()["response"].asText(), "ok");
}
