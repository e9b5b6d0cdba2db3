#include <gtest/gtest.h>

#include "foundation/Json.h"
#include "qel/gameplay/player/bag/model/Bag.h"

class BagModelTest : public testing::Test {
 protected:
  BagModelTest() {
    bag.setBagReporter([this](const Value&) { ++reports; });
    sync(R"({"IM_ChestSelect":{"count":5},"IM_Bandage":{"count":3},"IR_Gold":{"count":7}})");
  }
  void sync(const char* items) { bag.synchronize(Value::map({{"items", parseJson(items)}})); }
  bool isNew(const char* id) { return bag.getEntryById(id)->item->isNew(); }

  Bag bag;
  int reports = 0;
};

TEST_F(BagModelTest, OnlyWhatCameOrGrewLaterIsNew) {
  EXPECT_FALSE(bag.hasNew());
  sync(R"({"IM_Bandage":{"count":2},"IR_Gold":{"count":99}})");
  EXPECT_FALSE(isNew("IM_Bandage"));
  EXPECT_FALSE(bag.hasNew()) << "gold must not count as new, since it isn't shown in the bag";
  sync(R"({"IM_Bandage":{"count":4},"IM_Medal":{}})");
  EXPECT_TRUE(isNew("IM_Bandage") && isNew("IM_Medal"));
  EXPECT_EQ(bag.getCount("IM_Medal"), 1);
  bag.cleanEntriesNewFlag();
  EXPECT_FALSE(bag.hasNew());
}

TEST_F(BagModelTest, SpendingImportantThingsIsReported) {
  sync(R"({"IM_ChestSelect":{"count":6},"IM_Bandage":{"count":1}})");
  EXPECT_EQ(reports, 0);
  sync(R"({"IM_ChestSelect":{"count":4}})");
  EXPECT_EQ(reports, 1);
}

TEST_F(BagModelTest, EntriesMayHaveIdsOfTheirOwnAndEnd) {
  sync(R"({"box_17":{"tag":"IM_ChestRandom","count":2},"strange":{"count":2}})");
  EXPECT_EQ(bag.getEntryById("box_17")->item->getId(), "IM_ChestRandom");
  EXPECT_EQ(bag.getEntryById("strange"), nullptr);
  sync(R"({"box_17":"$nil","never there":"$nil"})");
  EXPECT_EQ(bag.getCount("box_17"), 0);
}
