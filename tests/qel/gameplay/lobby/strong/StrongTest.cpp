#include "tests/support/PlayingTest.h"

class StrongTest : public PlayingTest {};

TEST_F(StrongTest, WhatPaysNowStandsAboveAndLeadsThere) {
  tap("entries.more");
  tap("entries.beStrong");
  takePicture("be-strong");
  tap("main.list.Now_Boxes.btn_take");
  EXPECT_EQ(topView(), "bagView");
}

TEST_F(StrongTest, NoWayLeadsToWhatIsLocked) {
  server->perform([&] { player().set("level", 5); });
  open("beStrongView");
  EXPECT_EQ(node("main.list").getChildByName("Way_Equip"), nullptr);
  EXPECT_NE(node("main.list").getChildByName("Way_Heroes"), nullptr);
}

TEST_F(StrongTest, WithoutChestsNothingIsSaidAboutThem) {
  for (const char* box : {"IM_ChestRandom", "IM_ChestSelect"}) player().erase({"bag", "items", box});
  logInAgain();
  tap("entries.more");
  tap("entries.beStrong");
  EXPECT_EQ(node("main.list").getChildByName("Now_Boxes"), nullptr);
}
