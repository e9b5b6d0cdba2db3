#include "foundation/TimeUtil.h"
#include "qel/rules/SignInRules.h"
#include "server/world/Count.h"
#include "tests/support/PlayingTest.h"

class MonthSignInTest : public PlayingTest {};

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

TEST_F(MonthSignInTest, ACalendarLeftOpenTakesTheNextMonthsHeroine) {
  open("MonthSignInView");
  const WeakRef<Node> heroine(node("hero").getChildren().back().get());
  server->shiftClock(31 * 86400);
  EXPECT_TRUE(playUntil([&] { return !heroine; }));
  EXPECT_EQ(node("hero").getChildren().size(), 1U);
}

TEST_F(MonthSignInTest, TheGoalOfSevenDaysCountsOnInTheNextMonth) {
  const auto signIn = [this] {
    ask(12402);
    return player().get("taskCenter.Flower_SignIn7.taskValues.0.currentValue").asInt();
  };
  while (TimeUtil::remoteDate(server->now()).day != 28) server->shiftClock(86400);
  logInAgain();
  EXPECT_EQ(signIn(), 1);
  server->shiftClock(5 * 86400);
  logInAgain();
  EXPECT_EQ(signIn(), 2);
}

TEST_F(MonthSignInTest, DaysBeforeHisFirstHoldNothing) {
  constexpr int kFirst = 10;
  while (TimeUtil::remoteDate(server->now()).day != kFirst) server->shiftClock(86400);
  player().set("createTime", server->nowMs());
  logInAgain();
  open("MonthSignInView");
  takePicture("sign-in-first-day");
  EXPECT_TRUE(node("days.9.icon").getChildren().empty());
  EXPECT_FALSE(node("days.10.icon").getChildren().empty());
  server->shiftClock(31 * 86400);
  logInAgain();
  open("MonthSignInView");
  EXPECT_FALSE(node("days.1.icon").getChildren().empty());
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

TEST_F(MonthSignInTest, AVipGetsADoubledDayTwiceAtOnceOrLater) {
  const Value& month = SignInRules::getMonth(server->now());
  Value days = Value::map({{"1", 0}});
  while (days.size() < 31 && month["VIPDouble"][days.size() - 1].asInt() == 0)
    days.set(std::to_string(days.size() + 1), 0);
  const Value &vip = month["VIPDouble"][days.size() - 1], &reward = month["dailyReward"][days.size() - 1];
  const auto signInAs = [&](int64_t vipLevel) {
    player().set("vipLevel", vipLevel);
    const int64_t before = count(reward["code"].text());
    ask(12402);
    return (count(reward["code"].text()) - before) / reward["amount"].asInt();
  };

  player().set("monthSignIn.record", days);
  EXPECT_EQ(signInAs(vip.asInt() - 1), 1);
  EXPECT_EQ(signInAs(vip.asInt()), 1);
  EXPECT_EQ(signInAs(vip.asInt()), 0);
  EXPECT_EQ(player().get("monthSignIn.signInSum").asInt(), 1);
  player().set("monthSignIn.record", days);
  EXPECT_EQ(signInAs(vip.asInt()), 0) << "signing in must pay once a day, whatever the calendar shows";
  Count::restartAll(player());
  EXPECT_EQ(signInAs(vip.asInt()), 2);
}

TEST_F(MonthSignInTest, TheServerRefuses) {
  player().set("monthSignIn.signInSum", 7);
  expectRefusals({
      {"today again", 12402, "{}", GS_TAKEN_ALREADY, R"({"monthSignIn.record":{"1":2}})"},
      {"the double without VIP", 12402, "{}", GS_TAKEN_ALREADY, R"({"monthSignIn.record":{"1":1}})"},
      {"no day is open", 12402, "{}", GS_NOT_OPEN, R"({"monthSignIn.record":{}})"},
      {"three days again", 12403, R"({"days":3})", GS_TAKEN_ALREADY, R"({"monthSignIn.accReward":[3]})"},
      {"after the last", 12403, R"({"days":28})", GS_TAKEN_ALREADY, R"({"monthSignIn.accReward":[3,7,14,21,28]})"},
      {"out of their order", 12403, R"({"days":7})", GS_NOT_OPEN},
      {"one day short", 12403, R"({"days":3})", GS_NOT_DONE, R"({"monthSignIn.signInSum":2})"},
      {"no days named", 12403, "{}", GS_WRONG_PARAMETERS},
  });
}
