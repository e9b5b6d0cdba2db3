#include "qel/assets/widgets/ShareBottomBar.h"
#include "tests/support/PlayingTest.h"

class ShareTest : public PlayingTest {};

TEST_F(ShareTest, APictureOfThePlayerBringsAPresentOnceADay) {
  tap("entries.more");
  tap("entries.share");
  takePicture("share");
  tapAndWait("share_bottom_bar.btn_save");
  EXPECT_EQ(topView(), "getRewardView") << screen();
  pressBack();
  tapAndWait("share_bottom_bar.btn_save");
  EXPECT_EQ(topView(), "shareView") << screen();
  // A share that doesn't exist brings nothing.
  const int64_t diamonds = count("IR_Diamond");
  dispatch(Event(EVT_PICTURE_SHARED, Value::map({{"shareId", "another"}})));
  waitForServer();
  EXPECT_EQ(count("IR_Diamond"), diamonds);
}

TEST_F(ShareTest, TheRewardsButtonsWaitForTheirEntrance) {
  open("getRewardShareView", Value::map({{"amount", 50}}));
  step(2);
  takePicture("reward-share");
  EXPECT_EQ(text("get_num"), "50");
  tap("btn_ok");
  EXPECT_EQ(getCloseData()["response"].asText(), "ok");
}
