/*
 * Checks the counts that limit how often a player may do something: when they start over, what
 * more costs, and how points recover. Rows are written in the tests, and the player's record and
 * the server's clock carry the state from one Count object to the next.
 */
#include "server/player/Inventory.h"
#include "server/world/Count.h"
#include "tests/support/WorldTest.h"

class CountTest : public WorldTest {
 protected:
  // The rows share the Id "Test", so different rows keep apart only by their subKey.
  Count count(const char* row, std::string_view subKey = {}) {
    return Count::ofRow(ann, parseJson(row).set("Id", "Test"), subKey);
  }
  Record& ann = person("Ann");
};

TEST_F(CountTest, StartsOverWithItsResetItsRunOrNever) {
  const struct {
    // The clock isn't set back between the cases: the 24 hours of the second begin where the 17 of
    // the first have ended. A 0 stands for a count that doesn't start over.
    const char* row;
    int64_t hoursUntilAnew;
  } cases[] = {{R"({"Limit":2,"Reset":"Arena_ChallengeTimes"})", 17},
               {R"({"Limit":2,"Calendar":"Week"})", 24},
               {R"({"Limit":2})", 0}};
  for (const auto& [row, hours] : cases) {
    count(row, row).use(2);
    server->shiftClock(hours > 0 ? (hours - 1) * kHour : 400 * kDay);
    EXPECT_EQ(attempt([&] { count(row, row).use(); }), GS_NONE_LEFT) << row;
    EXPECT_EQ(count(row, "another").getLeft(), 2) << row;
    server->shiftClock(kHour);
    EXPECT_EQ(count(row, row).getLeft(), hours > 0 ? 2 : 0) << row;
  }
}

TEST_F(CountTest, MoreCostTicketsThenRisingPricesUpToTheVipLevelsMost) {
  Count times = count(R"({"Limit":1,"Prices":"Gold_BuyPrice","PerBuy":2,"MostBuys":"Vip.BuyGoldTimes",
                          "Ticket":"IM_Purse","Shows":{"left":"mode.left","bought":"mode.bought"}})");
  ann.set("bag.items.IM_Purse.count", 1);
  ann.set("bag.items.IR_Diamond.count", 35);
  // The purse pays for the first, and the other two cost 10 and 20 of the 35 diamonds. That makes
  // 1 + 3 * 2 = 7 left but just 2 bought, the most at this VIP level. At level 5 the remaining 5
  // diamonds are too few.
  EXPECT_EQ(times.buy(3), 10 + 20);
  EXPECT_EQ(writeJson(ann["mode"]), R"({"left":7,"bought":2})");
  EXPECT_EQ(attempt([&] { times.buy(); }), GS_NONE_LEFT_TODAY);
  ann.set("vipLevel", 5);
  EXPECT_EQ(attempt([&] { times.buy(); }), GS_TOO_LITTLE);
  EXPECT_EQ(times.getLeft(), 7);
}

TEST_F(CountTest, PointsCoolDownAndComeBack) {
  // The listener raises the limit from 2 to 3, so one point is left when the cooldown refuses.
  const Topics::Extra topic(Operations().on(Count::kMore, "Test", [](const Record&) -> int64_t { return 1; }));
  Count points = count(R"({"Limit":2,"CoolDown":60,"Recover":600})");
  points.use(2);
  EXPECT_EQ(attempt([&] { points.use(); }), GS_COOLING_DOWN);
  // 900 seconds bring back one point and half of the next. Using a point must not discard that
  // half, so 300 seconds more complete it.
  server->shiftClock(900);
  points.use();
  EXPECT_EQ(points.getLeft(), 1);
  server->shiftClock(300);
  EXPECT_EQ(points.getLeft(), 2) << "a point that had begun to come back must not be lost";
  server->shiftClock(kDay);
  points.giveBack();
  EXPECT_EQ(points.getLeft(), 3);
}

TEST_F(CountTest, PointsInTheBagAreFilledUpOrComeBackButNoneAreTakenAway) {
  Count daily = count(R"({"Limit":20,"Item":"IM_Medal","Calendar":"Day"})");
  Count slow = Count::ofRow(ann, parseJson(R"({"Id":"Slow","Limit":5,"Item":"IM_StarStone","Recover":3600})"));
  auto leftAfter = [&](int64_t seconds) {
    server->shiftClock(seconds);
    daily.renew();
    slow.renew();
    return std::pair{static_cast<int>(daily.getLeft()), static_cast<int>(slow.getLeft())};
  };
  EXPECT_EQ(leftAfter(0), std::pair(20, 5));
  daily.use(15);
  // The stones go straight from the bag, and renew has to notice that by itself.
  Inventory::take(ann, "IM_StarStone", 4);
  EXPECT_EQ(leftAfter(0), std::pair(5, 1));
  EXPECT_EQ(leftAfter(2 * kHour), std::pair(5, 3));
  EXPECT_EQ(leftAfter(kDay), std::pair(20, 5));
  // Both are now above their limits, 20 + 7 and 5 + 7, and must neither be cut down nor grow.
  daily.add(7);
  slow.add(7);
  EXPECT_EQ(leftAfter(kDay), std::pair(27, 12));
}
