#include "foundation/Event.h"
#include "qel/base/server/ServerEvents.h"
#include "tests/support/PlayingTest.h"

class HomeTest : public PlayingTest {};

TEST_F(HomeTest, ShowsThePlayerAndLeadsToWhatIsBuilt) {
  EXPECT_EQ(text("player.txt_level"), "Level 1");
  EXPECT_FALSE(isShown("entries.tasks.red_point.dot")) << "nothing calls to what is still locked";
  tap("player.about");
  EXPECT_EQ(topView(), "playerInfoView");
  pressBack();
  tap("player.btn_setting");
  EXPECT_EQ(topView(), "settingView");
  pressBack();
  tap("entries.signIn");
  EXPECT_EQ(topView(), "MonthSignInView");
  pressBack();
  tap("buttons.club_btn");
  EXPECT_EQ(toast(), "Reach level 5 to unlock this.");
}

TEST_F(HomeTest, WhatANewLevelOpensIsAnnouncedOneByOne) {
  open("MonthSignInView");
  dispatch(Event(EVT_SYNCHRONIZE_DIFF, Value::map({{"diff", Value::map({{"player", Value::map({{"level", 2}})}})}})));
  pressBack();
  ASSERT_EQ(topView(), "NewSystemView") << screen();
  takePicture("new-system");
  EXPECT_EQ(text("main.txt_name"), "Tasks");
  tap("main.icon");
  step(1);  // its picture flies to the entry
  EXPECT_EQ(text("main.txt_name"), "Equipment training");
  tap("main.icon");
  step(1);
  EXPECT_EQ(topView(), "homeView");
}

TEST_F(HomeTest, AWonBattleLeadsBackWithItsWords) {
  game().switchToScene("mainScene", {}, Value::map({{"viewName", "homeView"}, {"showTips", "Well fought"}}));
  waitUntilAtRest();
  EXPECT_EQ(toast(), "Well fought");
}
