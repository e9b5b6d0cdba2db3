#include "engine/stage/Scheduler.h"
#include "qel/rules/RealTimeRules.h"
#include "qel/rules/artifact/KidRules.h"
#include "server/core/Guest.h"
#include "server/features/clubs/club/Clubs.h"
#include "server/features/contests/friendPvp/FriendRoom.h"
#include "server/features/heroes/artifact/Nursery.h"
#include "tests/support/WorldTest.h"

namespace {

constexpr int kFriendNews = 7502, kRoomNews = 7322;

// Mallory makes many requests at the same moment, and each of them has something to tell Ann's game.
class PushFloodTest : public WorldTest {
 protected:
  struct Request {
    int operation;
    Value params;
  };

  PushFloodTest() {
    for (const char* name : {"Ann", "Mallory"}) person(name, {{"level", 30}, {"bag.items.IR_Diamond.count", 1000}});
  }

  void repeat(const std::vector<Request>& requests, int times) {
    for (int i = 0; i < times; ++i)
      for (const Request& request : requests) mallory.ask(request.operation, request.params);
  }
  void pass(int64_t milliseconds) {
    Clock::step(milliseconds);
    LuaScheduler::updateAll(static_cast<double>(milliseconds) / 1000);
  }
  void foundClubOfBoth() {
    mallory.ask(42005, Value::map({{"name", "Owls"}, {"icon", "3"}}));
    attempt([&] { Clubs::admit(*Clubs::find(*server, "club_1"), person("Ann")); });
  }

  Guest ann{*server, "Ann"}, mallory{*server, "Mallory"};
};

}  // namespace

TEST_F(PushFloodTest, NobodysLineIsFilledByWhatAnotherDoesAgainAndAgain) {
  foundClubOfBoth();
  std::string kid;
  attempt([&] {
    kid = Nursery(person("Mallory")).addGraduate(0);
    FriendRoom::open(*server, ann.getRid(), FriendRoomKind::kFriend).seat(mallory.getRid());
  });
  const Value toAnn = Value::map({{"rid", ann.getRid()}}), wish = Value::map({{"rid", ann.getRid()}, {"kidUid", kid}});
  const struct {
    const char* name;
    int pushId;
    std::vector<Request> requests;
  } floods[] = {
      {"refuses all applicants of the club", ClubPush::kRedPoint, {{42014, Value::map({{"rid", "All"}})}}},
      {"applies, blocks, unblocks", kFriendNews, {{42532, toAnn}, {42537, toAnn}, {42538, toAnn}}},
      {"wishes for a partner and withdraws it", KidRules::kNewsPush, {{14510, wish}, {14512, wish}}},
      {"is ready and isn't", kRoomNews, {{41616, Value::map({{"ready", true}})}, {41616, {}}}},
  };
  for (const auto& flood : floods) {
    const size_t before = ann.countPushes(flood.pushId);
    repeat(flood.requests, 40);
    EXPECT_LE(ann.countPushes(flood.pushId) - before, 5u) << "too many pushes to Ann when Mallory " << flood.name;
  }
  pass(2000);
  EXPECT_EQ(ann.findPush(kRoomNews)["playerInfo"][1]["state"], GuestState::kEnter)
      << "the last push must tell what Mallory did last";
}

// A push's number is the time, or the next free one. So after a flood, the numbers are ahead of the time.
TEST_F(PushFloodTest, AfterAFloodOthersHearAtOnceHowThingsStand) {
  foundClubOfBoth();
  const auto say = [&](const std::string& slogan) { mallory.ask(42024, Value::map({{"slogan", slogan}})); };
  for (int i = 0; i < 4000; ++i) say("Hoot");
  pass(2000);
  say("Good evening");
  EXPECT_EQ(ann.findPush(ClubPush::kChanged)["club"]["announce"], "Good evening");
}

TEST_F(PushFloodTest, WishesThatAreWithdrawnAtOncePileUpNoAnswers) {
  std::string kid;
  attempt([&] { kid = Nursery(person("Mallory")).addGraduate(0); });
  const Value wish = Value::map({{"kidUid", kid}});
  repeat({{14509, wish}, {14512, wish}}, 40);
  EXPECT_LE(server->getStore().findOrMake("town", "requests")->getData().size(), 8u);
}
