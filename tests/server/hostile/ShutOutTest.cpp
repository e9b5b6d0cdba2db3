#include "qel/rules/PlayerNames.h"
#include "qel/rules/ResultCode.h"
#include "server/features/clubs/club/Clubs.h"
#include "server/features/social/chat/ChatRooms.h"
#include "server/world/Townsfolk.h"
#include "tests/EveryTest.h"
#include "tests/support/HostileTest.h"

namespace {

// An operation that only these tests have.
constexpr int kTask = 99903;
constexpr int kChatHistory = 42510, kSendLine = 42511, kShareRelations = 10669;

// Whatever one player does, the others can log in and play.
class ShutOutTest : public HostileTest {};

// Clubs need all townsfolk, so these tests don't limit the server's memory.
class LoudNeighbourTest : public WorldTest {};

}  // namespace

TEST_F(ShutOutTest, AHerosRelationsAreShownByWhoHasThem) {
  const std::string ann = person("Ann", {{"level", 30}}).getId();
  const Value heroes = person("Mallory", {{"level", 30}})["develop"]["heroes"];
  const std::string heroId = heroes.entries()[0].key;
  Guest mallory(*server, "Mallory"), annsGame(*server, "Ann");
  const Value hero = Value::map({{"heroId", heroId}});
  const std::string own = mallory.ask(kShareRelations, hero)["data"].asText();
  const std::string annsOwn = annsGame.ask(kShareRelations, hero)["data"].asText();
  const struct {
    const char* name;
    std::string heroId, id;
    int expected;
  } cases[] = {
      {"another's share", heroId, annsOwn, GS_WRONG_PARAMETERS},
      {"a share that there isn't", heroId, own + "9", GS_WRONG_PARAMETERS},
      {"a hero whom he lacks", "H039", own, GS_WRONG_PARAMETERS},
      {"anything long", std::string(2000, '\x01'), std::string(2000, '\x01'), GS_WRONG_PARAMETERS},
      {"his own", heroId, own, GS_SUCCESS},
  };
  for (const auto& one : cases) {
    const Value params = Value::map({{"heroId", one.heroId}, {"id", one.id}});
    const Value line = Value::map(
        {{"roomType", ChannelId::kPrivate}, {"roomId", ann}, {"contentId", "Announce_Relation"}, {"params", params}});
    EXPECT_EQ(mallory.ask(kSendLine, line)["resCode"], one.expected) << one.name;
  }
}

TEST_F(ShutOutTest, AChatFullOfJunkFromOlderBuildsIsCleanedAsItIsRead) {
  const std::string ann = person("Ann").getId(), junk(2000, '\x01');
  for (int writer = 0; writer < 8; ++writer) {
    const std::string rid = person("Mallory" + std::to_string(writer)).getId();
    attempt([&] {
      for (int i = 0; i < 50; ++i)
        for (const ChatRoom& room : {ChatRoom{ChannelId::kPrivate, ann}, ChatRoom{ChannelId::kWorld}})
          ChatRooms::post(*server, room,
                          {.sender = rid,
                           .contentId = "Announce_Relation",
                           .params = Value::map({{"heroId", junk}, {"id", junk}})});
    });
  }
  const auto countRows = [&] { return server->getStore().findIds("chatRoom").size(); };
  const size_t roomsBefore = countRows();
  Guest guest(*server, "Ann");
  const Value answer = guest.ask(kChatHistory);
  EXPECT_EQ(answer["resCode"], GS_SUCCESS);
  EXPECT_LT(writeJson(answer).size(), 10'000u);
  EXPECT_EQ(countRows() + 9, roomsBefore);
}

TEST_F(ShutOutTest, AnAnswerThatIsTooLongIsRefusedAndTheGameGoesOn) {
  server->answer(kTask, [](Call& call) {
    call.player.add("develop.worked", 1);
    return Value(std::string(9'000'000, 'x'));
  });
  expectError("the answer to 99903 has 9000");
  Guest ann(*server, "Ann");
  EXPECT_EQ(ann.ask(kTask)["resCode"], GS_SERVER_ERROR);
  EXPECT_EQ(ann.ask(ServerProtocol::kPlayerChanges)["resCode"], GS_SUCCESS);
  EXPECT_FALSE(person("Ann").get("develop.worked")) << "the refused request must change nothing";
}

TEST_F(ShutOutTest, ANewPlayerForWhomTheDiskHasNoRoomComesInOnceItHas) {
  std::string rid, token;
  attempt([&] {
    const std::string uid = Accounts::findOrMake(*server, "Bob").uid;
    rid = uid + "_1";
    token = Accounts::giveToken(*server, uid);
  });
  HostileClient bob(server->getGamePort());
  ASSERT_EQ(bob.login(Value::map({{"rid", rid}, {"token", token}})), GS_SUCCESS);
  expectError("the disk is full");
  Database& database = server->getStore().getDatabase();
  database.execute(
      "create temp trigger disk before insert on record when new.kind = 'player'"
      " begin select raise(abort, 'the disk is full'); end");
  EXPECT_EQ(bob.enterGame()["resCode"], GS_SERVER_ERROR);
  EXPECT_FALSE(server->isOnline(rid));
  pass(2);
  database.execute("drop trigger disk");
  EXPECT_EQ(bob.enterGame()["resCode"], GS_SUCCESS);
  EXPECT_TRUE(server->isOnline(rid));
}

TEST_F(ShutOutTest, WhoCallsTownsfolkAgainAndAgainKeepsNobodyWaiting) {
  person("Mallory", {{"level", 7}});
  Guest mallory(*server, "Mallory");
  for (int i = 0; i < 100; ++i) mallory.ask(13101);
  const auto countWaiting = [&] { return server->getStore().findOrMake("town", "requests")->getData().size(); };
  EXPECT_LE(countWaiting(), 8u) << "what a townsman is about to do must be stored only once";

  int worked = 0;
  server->answer(kTask, [&](Call&) {
    Clock::step(8);
    return Value(++worked);
  });
  attempt([&] {
    for (int i = 1; i <= 40; ++i) Townsfolk::askLater(*server, "town_" + std::to_string(i), 0, kTask);
  });
  server->catchUp();
  EXPECT_LE(worked, 5);
  for (int i = 0; i < 40; ++i) server->catchUp();
  EXPECT_EQ(worked, 40);
}

TEST_F(ShutOutTest, WhoTakesAnothersIdForANameDoesntHideHim) {
  const std::string ann = person("Ann").getId();
  person("Mallory", {{"level", 30}});
  person("Bob", {{"level", 30}});
  Guest mallory(*server, "Mallory"), bob(*server, "Bob");
  EXPECT_EQ(mallory.ask(10003, Value::map({{"nickname", ann}}))["resCode"], GS_SUCCESS);
  EXPECT_EQ(bob.ask(42531, Value::map({{"text", ann}}))["data"]["list"][0]["rid"], ann);
}

// The server can draw only some hundreds of names. Here, all of them are taken.
TEST_F(ShutOutTest, NobodyTakesTheNameOfANewcomerForWhomNoneWasLeft) {
  attempt([&] {
    for (int i = 0; i < 20'000; ++i) server->getStore().findOrMake("name", PlayerNames::draw())->set("rid", "town_1");
  });
  const int64_t lastAccount = person("Mallory", {{"level", 30}})["uid"].asInt();
  Guest mallory(*server, "Mallory");
  const std::string expected = "Player" + std::to_string(lastAccount + 1);
  EXPECT_EQ(mallory.ask(10003, Value::map({{"nickname", expected}}))["resCode"], GS_SUCCESS);
  const Record& newcomer = person("Newcomer");
  const Value name = newcomer["nickname"];
  EXPECT_NE(name, expected);
  EXPECT_NE(mallory.ask(10003, Value::map({{"nickname", name}}))["resCode"], GS_SUCCESS);
  EXPECT_EQ(mallory.ask(42531, Value::map({{"text", name}}))["data"]["list"][0]["rid"], newcomer.getId());
}

// Older servers didn't register the numbered names, so two players may have the same one.
TEST_F(ShutOutTest, WhoGivesUpANameThatAnotherPlayerOwnsLeavesItToThem) {
  const Record& owner = person("Ann");
  const Value name = owner["nickname"];
  person("Bob", {{"level", 30}, {"nickname", name}});
  Guest bob(*server, "Bob");
  EXPECT_EQ(bob.ask(10003, Value::map({{"nickname", "Bob"}}))["resCode"], GS_SUCCESS);
  EXPECT_EQ(bob.ask(42531, Value::map({{"text", name}}))["data"]["list"][0]["rid"], owner.getId());
}

// All fifty messages would take so long on an ordinary line that the members would be cut off.
TEST_F(LoudNeighbourTest, ALeaderWhoChangesHisClubWithoutPauseTellsTheOthersAFewTimesASecond) {
  const std::string rid = person("Mallory", {{"level", 30}, {"bag.items.IR_Diamond.count", 1000}}).getId();
  server->ask(rid, 42005, Value::map({{"name", "Owls"}, {"icon", "3"}}));
  attempt([&] { Clubs::admit(*Clubs::find(*server, "club_1"), person("Ann")); });
  Guest mallory(*server, "Mallory"), ann(*server, "Ann");
  for (int i = 1; i <= 50; ++i)
    EXPECT_EQ(mallory.ask(42024, Value::map({{"slogan", "Hoot " + std::to_string(i)}}))["resCode"], GS_SUCCESS);
  const auto findSlogan = [&] { return ann.findPush(ClubPush::kChanged)["club"]["announce"]; };
  EXPECT_EQ(findSlogan(), "Hoot 3");
  Clock::step(2000);
  LuaScheduler::updateAll(2);
  EXPECT_EQ(findSlogan(), "Hoot 50");
}

TEST_F(ShutOutTest, ACrowdOfStrangersPushesOutNoFriend) {
  Record& ann = person("Ann", {{"level", 30}});
  const std::string bob = person("Bob", {{"level", 30}}).getId(), blocked = person("Eve").getId();
  const auto write = [&](const std::string& rid) {
    attempt([&] { ChatRooms::post(*server, {ChannelId::kPrivate, ann.getId()}, {.sender = rid, .content = "Hello"}); });
  };
  attempt([&] {
    ann.set({"friends", bob}, Value::map({{"close", 0}}));
    ann.set({"blackList", blocked}, 1);
  });
  write(bob);
  for (int i = 1; i <= 18; ++i) write(person("Mallory" + std::to_string(i)).getId());
  write(blocked);
  const auto isPartner = [&](const std::string& rid) {
    const Value partners = ChatRooms::getPartners(*server, ann.getId());
    return std::ranges::count(partners.items(), Value(rid)) > 0;
  };
  write(person("Mallory19").getId());
  EXPECT_FALSE(isPartner(blocked));
  EXPECT_TRUE(isPartner(person("Mallory1").getId()));
  write(person("Mallory20").getId());
  EXPECT_FALSE(isPartner(person("Mallory1").getId()));
  EXPECT_TRUE(isPartner(bob));

  constexpr int kApply = 42532;
  attempt([&] { ann.set("friends", Value::map()); });
  for (int i = 1; i <= 50; ++i) {
    const std::string rid = "town_" + std::to_string(i);
    attempt([&] { ann.set({"friendApplies", rid}, server->now() - 100 + i); });
  }
  EXPECT_EQ(server->ask(bob, kApply, Value::map({{"rid", ann.getId()}})).resCode, GS_SUCCESS);
  EXPECT_TRUE(ann["friendApplies"].has(bob));
  EXPECT_FALSE(ann["friendApplies"].has("town_1"));
}

TEST_F(LoudNeighbourTest, WhoIsBlockedInvitesInVain) {
  const std::string rid = person("Mallory", {{"level", 30}, {"bag.items.IR_Diamond.count", 1000}}).getId();
  Record &ann = person("Ann", {{"level", 30}}), &bob = person("Bob", {{"level", 30}});
  attempt([&] { ann.set({"blackList", rid}, 1); });
  server->ask(rid, 42005, Value::map({{"name", "Owls"}, {"icon", "3"}}));
  const Value both = Value::map({{"rids", Value::list({ann.getId(), bob.getId()})}});
  EXPECT_EQ(server->ask(rid, 42019, both).resCode, GS_SUCCESS);
  const auto countInvitations = [&](const Record& player) {
    return server->ask(player.getId(), 42001).data["invitations"].size();
  };
  EXPECT_EQ(countInvitations(ann), 0u);
  EXPECT_EQ(countInvitations(bob), 1u);
}
