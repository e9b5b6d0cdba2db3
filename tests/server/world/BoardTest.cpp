/*
 * Checks how boards rank their rows, forget old runs, swap places, fill themselves and pay prizes.
 * Board objects are made anew for nearly each call, so what one call writes reaches the next
 * through the server. Several tests restart the server in between to show that the order also
 * survives in the store.
 */
#include "foundation/Format.h"
#include "qel/rules/RankType.h"
#include "server/world/Board.h"
#include "tests/support/WorldTest.h"

class BoardTest : public WorldTest {
 protected:
  static constexpr int kType = 9001;
  Board board() { return Board(*server, kType, "run1"); }
  // With ids of one letter the result reads as the ranking itself, as in "cabd".
  std::string order() {
    std::string ids;
    for (const Board::Row& row : board().getRows(1, 100)) ids += row.id;
    return ids;
  }
};

TEST_F(BoardTest, ScoreThenSecondKeyThenWhoWasFirst) {
  board().set("a", {10});
  board().set("b", {10});
  board().set("c", {10, 1});
  board().set("d", {5});
  // Setting the same score again must not cost a its earlier place: c leads by its second key,
  // then a stays before b.
  board().set("a", {10, 0, Value::map({{"floor", 3}})});
  EXPECT_EQ(order(), "cabd");
  EXPECT_FALSE(board().keepBest("a", {9}));
  // d reaches 10 after a did and so ranks behind it, and e, which comes after the restart, ranks
  // behind both.
  EXPECT_EQ(board().add("d", 5), 10);
  EXPECT_TRUE(board().keepBest("b", {11}));
  restartServer();
  board().set("e", {10});
  EXPECT_EQ(order(), "bcade");
  EXPECT_EQ(board().find("a")->extra["floor"], 3);
  EXPECT_EQ(board().getPlace("nobody"), 0);
  // c is second, so of the three rows wanted before it there is just b. With c itself and one row
  // after it that makes 3.
  EXPECT_EQ(board().getNeighbours("c", 3, 1).size(), 3u);
  EXPECT_EQ(Board(*server, kType, "run2").getTotal(), 0);
}

TEST_F(BoardTest, TheBoardsOfOldRunsGo) {
  const auto open = [this](const char* run) { return Board(*server, RankType::kBeautyPageantThrone, run); };
  const auto pass = [&](int64_t days, const char* run) {
    server->shiftClock(days * kDay);
    server->catchUp();
    attempt([&] { open(run).set("a", {1}); });
  };
  for (const char* run : {"", "7"}) pass(0, run);
  pass(1, "8");
  pass(59, "9");
  // Run 7 was written 60 days ago and must still be there. Two days later it must be gone, while
  // the run without a name stays although it is as old.
  EXPECT_EQ(open("7").getTotal(), 1);
  pass(2, "10");
  EXPECT_EQ(open("7").getTotal(), 0);
  for (const char* run : {"", "9"}) EXPECT_EQ(open(run).getTotal(), 1) << run;
}

TEST_F(BoardTest, OnALadderTwoChangePlacesUnlessTheRequestIsRefused) {
  for (const char* id : {"a", "b", "c", "a", "d"}) board().join(id);
  // The second join of a changed nothing, so abcd becomes dbca here, then dca without b, and e
  // joins as fourth.
  board().swapPlaces("d", "a");
  board().remove("b");
  EXPECT_EQ(board().join("e"), 4);
  attempt([&] {
    board().swapPlaces("c", "d");
    board().clear();
    board().join("x");
    // The refusal must undo the swap, the clearing and the new row together, in memory as well as
    // in the store.
    throw Refusal{1};
  });
  EXPECT_EQ(order(), "dcae");
  restartServer();
  EXPECT_EQ(order(), "dcae");
}

TEST_F(BoardTest, TheFillerRunsBeforeAReadAndPagesShowPlayersAsTheyAreNow) {
  const Topics::Extra topic(Operations().on(Board::kFill, kType, [](Board& filled) {
    // The first read gives town_7 10 + 1 = 11 points, behind Ann's 15. The second read comes
    // within the hour and adds nothing. After an hour it gains 10 + 2 more, and its 23 put Ann
    // second.
    if (filled.needsFilling(kHour)) Board(filled.getServer(), kType, "run1").add("town_7", 10 + filled.getTotal());
  }));
  const std::string ann = person("Ann").getId();
  board().set(ann, {15});
  EXPECT_EQ(order(), ann + "town_7");
  EXPECT_EQ(order(), ann + "town_7");
  server->shiftClock(kHour);
  person("Ann", {{"nickname", "Annie"}, {"playerClub.name", "Owls"}});
  restartServer();
  // The page has room for the first place alone, so Ann's own row has to come in "pr".
  const Value page = board().describePage(1, 1, ann);
  EXPECT_EQ(page["total"], 2);
  EXPECT_EQ(page["lb"][0]["level"], 5);
  EXPECT_EQ(StringFormat("{} {} {} {}", page["pr"]["rank"].asInt(), page["pr"]["nickname"].asText(),
                         page["pr"]["clubName"].asText(), page["pr"]["value"].asInt()),
            "2 Annie Owls 15");
}

TEST_F(BoardTest, BandsPayFromTheirLeastScoreOnAndAClubsPlacePaysItsMembers) {
  // Ann is second but has 10 points, short of the 11 that her band asks, so she gets the reward of
  // the next band with her true rank in the mail. Bob's 9 points are too few for the last band.
  const Value bands = parseJson(
      R"([{"Rank":[1,1],"Reward":"2"},{"Rank":[2,2],"Reward":"2","Score":11},{"Rank":[3,9],"Reward":"1","Score":10}])");
  Record &ann = person("Ann"), &bob = person("Bob"), &cy = person("Cy");
  auto prizesOf = [](const Record& player) {
    const Value mails = Mail::list(player);
    std::string prizes;
    for (const auto& [id, mail] : mails.entries())
      if (mail["customData"].has("score"))
        prizes += mail["customData"]["rank"].asText() + mail["rewards"][0]["code"].asText();
    return prizes;
  };
  board().set("town_1", {30});
  board().set(ann.getId(), {10});
  board().set(bob.getId(), {9});
  // The second payment under the same key must send nothing.
  for (int i = 0; i < 2; ++i) board().pay(bands, {.configId = "BagFull", .key = "run1"});

  server->getStore().findOrMake("club", "owls")->set({"members", cy.getId()}, 1);
  Board fastest(*server, kType, "clubs", parseJson(R"({"Rows":"club","LowFirst":true})"));
  fastest.set("foxes", {61});
  fastest.set("owls", {70});
  // With LowFirst a lower score is better, so 60 replaces 70 and puts the owls before the foxes'
  // 61.
  EXPECT_TRUE(fastest.keepBest("owls", {60}));
  fastest.pay(bands, {.configId = "BagFull"});
  EXPECT_EQ(prizesOf(ann) + ',' + prizesOf(bob) + ',' + prizesOf(cy), "2IR_Gold,,1IR_Diamond");
}
