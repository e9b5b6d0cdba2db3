#include "tests/support/PlayingTest.h"

class MonthSignInTest : public PlayingTest {
 protected:
  MonthSignInTest() : PlayingTest() {}
};

TEST_F(MonthSignInTest, SigningInGivesTheDaysRewardOnceAndKeepsItOverARestart) {
  open("MonthSignInView");
  takePicture("sign-in");
  const std::string today = std::to_string(player()["monthSignIn"]["record"].size());
  const int64_t before = player()["monthSignIn"]["signInSum"].asInt();
  tapAndWait("days." + today);
  EXPECT_EQ(topView(), "getRewardView") << screen();
  takePicture("sign-in-reward");
  EXPECT_EQ(player()["monthSignIn"]["signInSum"].asInt(), before + 1);
  const Value bag = player()["bag"];

  logInAgain();
  open("MonthSignInView");
  EXPECT_TRUE(isShown("days." + today + ".img_tick"));
  EXPECT_EQ(player()["bag"], bag);
}

TEST_F(MonthSignInTest, TheNextDayOpensAtFiveInTheMorning) {
  open("MonthSignInView");
  const size_t today = player()["monthSignIn"]["record"].size();
  const int64_t days = player()["loginDays"].asInt();
  server->shiftClock(86400);
  ASSERT_TRUE(playUntil([&] { return server.countAsked(10601) == 1; }));
  waitForServer();
  const size_t next = player()["monthSignIn"]["record"].size();
  EXPECT_EQ(next, today == 31 || next == 1 ? 1 : today + 1);
  EXPECT_EQ(player()["loginDays"], days + 1);
  takePicture("sign-in-next-day");
  EXPECT_TRUE(isShown("days." + std::to_string(next) + ".img_today")) << next << " after " << today;
}

TEST_F(MonthSignInTest, ManyDaysGiveMoreInTheirOrder) {
  player().set("monthSignIn.signInSum", 7);
  logInAgain();
  open("MonthSignInView");
  const int64_t diamonds = count("IR_Diamond");
  tapAndWait("acc.btn_take");
  EXPECT_EQ(count("IR_Diamond"), diamonds + 30);
  pressBack();
  tapAndWait("acc.btn_take");
  pressBack();
  EXPECT_EQ(text("acc.txt_days"), "Signed: 7 of 14 days");
  tapAndWait("acc.btn_take");
  EXPECT_EQ(server.countAsked(12403), 2);
}
