#include <gtest/gtest.h>

#include "qel/base/systems/Conditionkeeper.h"
#include "qel/base/systems/SystemKeeper.h"
#include "tests/EveryTest.h"

// Uses the game's own table, in which the arena opens at a level and the elite stage is announced on the map.
TEST(SystemKeeper, OpensFeaturesAndAnnouncesThemOnce) {
  int64_t level = 1;
  auto keeper = make<SystemKeeper>();
  keeper->registerNumber("LEVEL", [&] { return level; });
  keeper->registerCondition("STAGE", [](const Value&) { return false; });
  SystemKeeper::Unlock arena = keeper->isUnlock("Arena_System");
  ASSERT_FALSE(arena);
  EXPECT_EQ(arena.lockTip, "Reach level " + std::to_string(arena.level));
  EXPECT_EQ(arena.tip, arena.lockTip + " to unlock this.");
  EXPECT_TRUE(keeper->isUnlock("NoSuchFeature"));
  EXPECT_FALSE(keeper->canShow("Arena_System"));
  EXPECT_TRUE(keeper->canShow("Elite_Stage")) << "the elite stage must be announced two levels ahead";

  keeper->backupUnlockSystem();
  keeper->cacheLevelAndStage();
  level = keeper->isUnlock("Elite_Stage").level;
  keeper->backupUnlockSystem();
  EXPECT_TRUE(keeper->hasNewSystem(UnlockAnimView::kStage));
  auto news = keeper->getUnlockSystemsByType(UnlockAnimView::kStage);
  ASSERT_EQ(news.size(), 1u);
  EXPECT_EQ(news[0]["Id"].asText(), "Elite_Stage");
  keeper->backupUnlockSystem();
  EXPECT_TRUE(keeper->getUnlockSystemsByType(UnlockAnimView::kStage).empty());
}

TEST(SystemKeeper, APointIsCalledByItsNumber) {
  auto keeper = make<SystemKeeper>();
  keeper->registerCondition("STAGE", [](const Value&) { return false; });
  EXPECT_EQ(keeper->isUnlock("HeroPresent_H008").tip, "Clear stage 2-1 to unlock this.");
}

TEST(SystemKeeper, AllPartsOfAConditionMustHold) {
  auto keeper = make<SystemKeeper>();
  keeper->registerNumber("VIP", [] { return 3; });
  keeper->registerCondition("HEROID", [](const Value& wanted) { return wanted.text() == "H001"; });
  EXPECT_TRUE(keeper->isConditionReached(Value::map({{"VIP", 3}, {"HEROID", "H001"}})));
  EXPECT_FALSE(keeper->isConditionReached(Value::map({{"VIP", 3}, {"HEROID", "H002"}})));
  EXPECT_FALSE(keeper->isConditionReached(Value::map({{"VIP", "4"}})));
  EXPECT_TRUE(keeper->isConditionReached({}));
  expectError("condition \"LEVLE\"");
  EXPECT_FALSE(keeper->isConditionReached(Value::map({{"LEVLE", 1}})));
}

TEST(Conditionkeeper, ComparesNamedValuesAndAnyOfAList) {
  auto keeper = make<Conditionkeeper>();
  keeper->registerConditionValueFunc("levels", [](const std::string&) { return Value::list({0, 5}); });
  EXPECT_TRUE(keeper->isReached(Value::map({{"value", "levels"}, {"min", 5}})));
  EXPECT_FALSE(keeper->isReached(Value::map({{"value", "levels"}, {"min", 6}})));
  expectError("condition value \"unknown\"");
  EXPECT_FALSE(keeper->isReached(Value::map({{"value", "unknown"}, {"min", 1}})));
  EXPECT_EQ(
      Conditionkeeper::getConditionDesc(Value::map({{"type", "Unlock_LEVEL"}, {"params", Value::map({{"value", 7}})}})),
      "Reach level 7");
}
