#include "qel/gameplay/player/customdata/controller/CustomDataSystem.h"
#include "server/core/Call.h"
#include "tests/support/PlayingTest.h"

class CustomDataTest : public PlayingTest {
 protected:
  CustomDataSystem& flags() { return system<CustomDataSystem>(); }
  bool isSet(std::string_view key) { return flags().getValue(PrefixType::kGlobal, key).isOn(); }
};

TEST_F(CustomDataTest, FlagsFollowThePlayer) {
  flags().setValue(PrefixType::kGlobal, "ChangeName", true);
  flags().setValues(PrefixType::kGuide, Value::map({{"first.steps", true}, {"shop#2", 3}}));
  waitForServer();
  EXPECT_EQ(player()["customData"]["global#ChangeName"], true);

  logInAgain();
  EXPECT_TRUE(isSet("ChangeName"));
  EXPECT_EQ(flags().getValue(PrefixType::kGuide, "shop#2"), 3);
  EXPECT_EQ(flags().getValue(PrefixType::kGuide, "ChangeName", "none"), "none");
  flags().clearValuesByType(PrefixType::kGuide);
  waitForServer();
  EXPECT_EQ(player()["customData"].size(), 1);
  EXPECT_TRUE(isSet("ChangeName"));
}

TEST_F(CustomDataTest, TheLastOfTwoQuickChangesStays) {
  flags().setValue(PrefixType::kGlobal, "tip", false);
  waitForServer();
  flags().setValue(PrefixType::kGlobal, "tip", true);
  flags().setValue(PrefixType::kGlobal, "tip", true);
  flags().setValue(PrefixType::kGlobal, "tip", false);
  waitForServer();
  EXPECT_EQ(player()["customData"]["global#tip"], false);
  EXPECT_FALSE(isSet("tip"));
  EXPECT_EQ(server.countAsked(10602), 3);
}

TEST_F(CustomDataTest, AFailedSaveIsTriedAgainWithTheNextChange) {
  server->answer(10602, [](Call&) -> Value { throw Refusal{30004}; });
  for (int i = 0; i < 2; ++i) {
    flags().setValue(PrefixType::kGlobal, "tip", true);
    waitForServer();
    EXPECT_FALSE(isSet("tip"));
  }
  EXPECT_EQ(server.countAsked(10602), 2);
}
