/*
 * Pays rewards out to a player, straight or through her mailbox, and checks what happens when
 * there is no room, when letters merge and when they expire. The fixture registers handlers for a
 * reward type of its own, so that room, conversion and giving are known exactly. What finds no
 * room goes from Payout into a mail, and Mail later pays it out through the same handlers. The
 * tests share one player, and the order of their steps decides the mail numbers that they look up.
 */
#include "database/DataReader.h"
#include "server/player/Drops.h"
#include "server/player/Inventory.h"
#include "server/player/Payout.h"
#include "server/world/Mail.h"
#include "tests/support/WorldTest.h"

// Tests with a kind of reward that only they have. A player has room for two of these.
class PayoutTest : public WorldTest {
 protected:
  static constexpr int kRelic = 77;
  // Empties Ann's mailbox, so that the first letter of a test has the number 1 that the tests ask
  // for.
  PayoutTest() { server->getStore().findOrMake("mailbox", ann.getId())->clear(); }
  // The medal comes first and the relic second, and tests pick them by these indexes. The medal
  // has no type, so none of the handlers below takes it.
  static Value relics(int amount) {
    return Value::list({Value::map({{"code", "IM_Medal"}, {"amount", 1}}),
                        Value::map({{"type", kRelic}, {"code", "Relic"}, {"amount", amount}})});
  }
  void write(Mail::Letter letter) { Mail::send(*server, ann.getId(), letter); }

  // Room is 2 less the relics she has, so an amount of 3 fits in part. Just an amount of 9 is
  // converted, into 90 medals; the empty Value leaves other amounts as they are.
  Topics::Extra topic{
      Operations()
          .on(Payout::kGive, kRelic,
              [](Record& player, const Value& reward) {
                player.add("relics", reward["amount"].asInt());
                return Value::list({reward});
              })
          .on(Payout::kRoom, kRelic, [](const Record& player, const Value&) { return 2 - player["relics"].asInt(); })
          .on(Payout::kConvert, kRelic, [](Record&, const Value& reward) {
            return reward["amount"] == 9 ? Payout::one("IM_Medal", 90) : Value();
          })};
  Record& ann = person("Ann");
};

TEST_F(PayoutTest, WhatFindsNoRoomRefusesAPurchaseAndElseWaitsInAMail) {
  // The medals add up to 93: 1 + 90 from the converted relics, 1 with the two relics that fill the
  // room, none from the refused purchase, and 1 from the last payout, whose relic goes into mail
  // 1.
  EXPECT_EQ(Payout::give(ann, relics(9))[1]["amount"], 90);
  EXPECT_EQ(Payout::give(ann, relics(2)), relics(2));
  EXPECT_EQ(attempt([&] { Payout::giveOrRefuse(ann, relics(1)); }), GS_BAG_FULL);
  EXPECT_EQ(Payout::give(ann, relics(1)).size(), 1u);
  EXPECT_EQ(Inventory::count(ann, "IM_Medal"), 93);

  EXPECT_EQ(attempt([&] { Mail::take(ann, 1); }), GS_BAG_FULL);
  // Makes the room without which the mail can't be taken. The failed attempt before must have left
  // the relic in it.
  ann.set("relics", 0);
  EXPECT_EQ(Mail::takeAll(ann)[0]["code"], "Relic");
  EXPECT_EQ(attempt([&] { Mail::take(ann, 1); }), GS_TAKEN_ALREADY);
  EXPECT_EQ(attempt([&] { Mail::take(person("Bob"), 99); }), GS_NO_SUCH_MAIL);
  EXPECT_EQ(ann["relics"], 1);
}

TEST_F(PayoutTest, TakingAllLeavesInTheMailsOnlyWhatFindsNoRoom) {
  // Six relics wait in two letters, and room is for 2 at a time. The first taking leaves 1 + 3,
  // the second 1 + 1 fewer and so one letter with 2, the third nothing.
  for (const char* title : {"First", "Second"}) write({.rewards = relics(3), .title = title});
  const Value came = Mail::takeAll(ann);
  for (const size_t kind : {0, 1}) EXPECT_EQ(came[kind]["amount"], 2) << came;
  EXPECT_EQ(attempt([&] { Mail::takeAll(ann); }), GS_BAG_FULL);
  for (const int left : {1, 0}) {
    ann.set("relics", 0);
    Mail::takeAll(ann);
    EXPECT_EQ(Mail::countWaiting(ann), left);
  }
  EXPECT_EQ(ann["relics"], 2);
  EXPECT_EQ(Inventory::count(ann, "IM_Medal"), 2);
}

TEST_F(PayoutTest, LettersThatSayTheSameAreOneThatGrowsWhileItWaits) {
  // Fills the room beforehand, so that each relic below ends in a mail. The rank is 0 for the
  // first 20 days and 1 for the next 20, which makes two more letters.
  ann.set("relics", 2);
  for (int day = 0; day < 40; ++day) {
    Payout::give(ann, relics(1));
    Mail::send(*server, ann.getId(),
               {.configId = "ArenaDaily", .customData = Value::map({{"rank", day / 20}}), .rewards = "1"});
    server->shiftClock(kDay);
  }
  const Value mails = Mail::list(ann);
  EXPECT_EQ(mails.size(), 3u) << "there must be one letter for what found no room, and one for each rank";
  EXPECT_EQ(mails["1"]["rewards"][0]["amount"], 40) << mails;
  Mail::takeAll(ann);
  Payout::give(ann, relics(1));
  EXPECT_EQ(Mail::list(ann)["1"]["rewards"][0]["amount"], 41);
  Mail::sendUntaken(ann, "ArenaBestRank", Value::list({relics(1)[0], relics(1)[0]}));
  // A letter that merges into another still uses up a number: 40 days with two letters each make
  // 80, the 41st relic is 81, and this one is 82. Its two equal medals become one reward of 2.
  EXPECT_EQ(Mail::list(ann)["82"]["rewards"], Payout::one("IM_Medal", 2));
}

TEST_F(PayoutTest, AFramesDaysAddUpUntilItIsHisForGood) {
  const Value week = parseJson(R"([{"code":"Frame3","days":7}])");
  for (int i = 0; i < 2; ++i) Payout::give(ann, week);
  EXPECT_EQ(ann.get("headFrames.Frame3.durationTime"), server->now() + 14 * kDay);
  // Two equal letters merge, and 7 + 7 days must survive that.
  for (int i = 0; i < 2; ++i) write({.configId = "ArenaDaily", .rewards = week});
  Mail::takeAll(ann);
  EXPECT_EQ(ann.get("headFrames.Frame3.durationTime"), server->now() + 28 * kDay)
      << "the days must also add up if two letters were merged into one";
  // A frame without days is his for good, stored as -1, and a further week mustn't turn that back
  // into a date.
  Payout::give(ann, Payout::one("Frame3"));
  Payout::give(ann, week);
  EXPECT_EQ(ann.get("headFrames.Frame3.durationTime"), -1);
}

TEST_F(PayoutTest, RatesMultiplyWhatFallsButNotExtras) {
  const Topics::Extra event(
      Operations()
          .on(Drops::kRate, [](Record&, std::string_view place) { return place == "festival" ? 1000.0 : 1; })
          .on(Drops::kExtra,
              [](Record&, std::string_view place) { return place == "festival" ? Payout::one("Word") : Value(); }));
  // Anything that falls has an amount of at least 1, hence 1000 or more after the rate. Extras
  // come last and keep their amount.
  const Value fallen = Drops::roll(ann, {"NORMAL", "festival"});
  EXPECT_GE(fallen[0]["amount"].asInt(), 1000);
  EXPECT_EQ(fallen[fallen.size() - 1], Payout::one("Word")[0]);
}

TEST_F(PayoutTest, AMailComesOnceForEachKeyAndExpires) {
  write({.rewards = "1", .key = "season1"});
  Mail::takeAll(ann);
  Mail::deleteRead(ann);
  // The key is remembered although its letter is deleted. This one uses up no number, so season2
  // gets 2.
  write({.rewards = "1", .key = "season1"});
  write({.rewards = "1", .key = "season2"});
  // Reading isn't taking: deleteRead must spare a letter whose reward still waits.
  Mail::read(ann, 2);
  Mail::deleteRead(ann);
  EXPECT_EQ(Mail::countWaiting(ann), 1);
  server->shiftClock(30 * kDay);
  EXPECT_FALSE(Mail::list(ann).has("2"));
  EXPECT_EQ(attempt([&] { Mail::take(ann, 2); }), GS_NO_SUCH_MAIL);

  // Townsfolk get no mail.
  Mail::send(*server, "town_1", {.rewards = "1"});
  EXPECT_TRUE(Mail::list(server.player("town_1")).empty());
}

TEST_F(PayoutTest, AFullMailboxLosesTheOldestWithoutRewards) {
  write({.rewards = "1"});
  // Letters without rewards stay apart even if they say the same. These make 102 in all, 2 over
  // the limit, so 2 and 3 go while the older 1 stays for its reward.
  for (int i = 0; i < 101; ++i) write({.title = "Hello"});
  const Value mails = Mail::list(ann);
  EXPECT_EQ(mails.size(), 100u);
  EXPECT_EQ(mails.entries()[0].key + ' ' + mails.entries()[1].key, "1 4");
}
