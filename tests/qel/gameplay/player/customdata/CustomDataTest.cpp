#include "database/DataReader.h"
#include "qel/gameplay/player/customdata/controller/CustomDataSystem.h"
#include "server/battle/BattleReports.h"
#include "server/core/Call.h"
#include "server/features/heroes/equip/Equips.h"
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

TEST_F(CustomDataTest, AThingsFlagGoesWithTheThing) {
  std::string report, uid;
  server->perform([&] {
    report = BattleReports::keep(*server, {}, {});
    uid = Equips::add(player(), DataReader::getDataTable("EquipBase").entries()[0].key);
  });
  const std::string kept[] = {"onClickVideo_ReportData" + report, "onShowedClubArena_ReportData" + report,
                              "equipUpStar_" + uid, "equipUpStar"};
  const std::string orphans[] = {"onClickVideo_ReportData999", "onShowedClubArena_ReportData999", "equipUpStar_999"};
  for (const std::string& key : kept) flags().setValue(PrefixType::kGlobal, key, true);
  for (const std::string& key : orphans) flags().setValue(PrefixType::kGlobal, key, true);
  waitForServer();
  logInAgain();
  for (const std::string& key : kept) EXPECT_TRUE(isSet(key)) << key;
  for (const std::string& key : orphans) EXPECT_FALSE(isSet(key)) << key;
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
