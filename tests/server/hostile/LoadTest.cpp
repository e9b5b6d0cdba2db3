#include <functional>

#include "engine/net/HttpClient.h"
#include "engine/net/Turn.h"
#include "foundation/Format.h"
#include "qel/rules/BattleServerProtocol.h"
#include "qel/rules/ResultCode.h"
#include "server/battle/BattleRoom.h"
#include "server/battle/BattleTeams.h"
#include "server/battle/Battles.h"
#include "tests/support/HostileTest.h"

namespace {

// An operation that only these tests have.
constexpr int kWork = 99902;
const char* const kHeartbeat = R"({"op":2,"seq":-1})";

// However much a client asks for, it mustn't cost the others their time, or the server its memory.
class LoadTest : public HostileTest {
 protected:
  LoadTest() : HostileTest({.isPublic = true}) {}

  HostileClient& connect(int port) {
    crowd.push_back(std::make_unique<HostileClient>(port));
    Network::poll();
    return *crowd.back();
  }
  HostileClient& logIn(const std::string& account) {
    HostileClient& one = connect(server->getGamePort());
    EXPECT_EQ(one.login(server.givePlayer(account)), GS_SUCCESS);
    EXPECT_EQ(one.enterGame()["resCode"], GS_SUCCESS);
    return one;
  }
  int getWebPort() {
    const std::string url = server->getWebUrl();
    return std::stoi(url.substr(url.rfind(':') + 1));
  }

  std::vector<std::unique_ptr<HostileClient>> crowd;
};

}  // namespace

TEST_F(LoadTest, WhoAsksLittleNeedntWaitForWhoAsksMuch) {
  int worked = 0, workedAtAnswer = 0;
  server->answer(kWork, [&](Call&) {
    Clock::step(8);
    return Value(++worked);
  });
  server->answer(kWork + 1, [&](Call&) { return Value(workedAtAnswer = worked); });
  HostileClient& honest = logIn("Bob");
  honest.ask(kWork);
  for (int i = 0; i < 8; ++i) logIn("Mallory" + std::to_string(i)).flood(StringFormat(R"({{"op":{},"seq":7}})", kWork));
  pass(1);
  for (int i = 0; i < 3; ++i) {
    const int workedBefore = worked;
    honest.ask(kWork + 1);
    EXPECT_LE(workedAtAnswer - workedBefore, 2)
        << "only requests that were under way may be answered before the honest player's";
  }
}

// A battle of ten minutes has far fewer than five thousand inputs. The server refuses a message that holds many more
// values than they do.
TEST_F(LoadTest, JunkTakesNoMoreTimeThanABattleReport) {
  HostileClient& mallory = logIn("Mallory");
  size_t heard = 0;
  server->answer(kWork, [&](Call& call) { return Value(heard = call["list"].size()); });
  const auto send = [&](size_t length, const std::string& item) {
    std::string items;
    for (size_t i = 0; i < length; ++i) items += item + ',';
    mallory.sendBytes(
        HostileClient::frame(StringFormat(R"({{"op":{},"seq":7,"params":{{"list":[{}0]}}}})", kWork, items)));
    mallory.ask(ServerProtocol::kHeartbeat);
  };
  send(4'500, R"([36000,"100002_1","UseCard",{"actor":"H001#a_1_1"}])");
  EXPECT_EQ(heard, 4'501u);
  send(100'000, "1");
  EXPECT_EQ(heard, 4'501u);
}

TEST_F(LoadTest, WhoNeverReadsHisAnswersIsHeardNoMore) {
  server->answer(kWork, [](Call&) { return Value(std::string(10'000, 'x')); });
  // The battle server's answer repeats the request's number, whatever was sent as one.
  const std::string echoed = R"({"op":2,"seq":")" + std::string(3000, 'x') + "\"}";
  for (int i = 0; i < 8; ++i) {
    logIn("Mallory" + std::to_string(i)).flood(StringFormat(R"({{"op":{},"seq":7}})", kWork));
    HostileClient& stranger = connect(server->getBattleServer().getPort());
    for (int round = 0; round < 150; ++round) {
      stranger.flood(echoed);
      Network::poll();
    }
    noteMemory();
  }
  EXPECT_EQ(crowd[0]->ask(ServerProtocol::kHeartbeat)["resCode"], GS_SUCCESS)
      << "a client that reads its answers again must be heard";
}

TEST_F(LoadTest, HalfAMessageIsntWaitedForWithoutEnd) {
  const std::string half(250'000, ' ');
  for (int port : {server->getGamePort(), server->getBattleServer().getPort()})
    for (int i = 0; i < 20; ++i) {
      HostileClient& stranger = connect(port);
      stranger.sendBytes(HostileClient::frameHead(half.size() + 1) + half);
      noteMemory();
      EXPECT_TRUE(stranger.isCutOff());
    }
  crowd.clear();
  for (int i = 0; i < 12; ++i) {
    logIn("Mallory" + std::to_string(i)).sendBytes(HostileClient::frameHead(half.size() + 1) + half);
    noteMemory();
  }
}

TEST_F(LoadTest, ACrowdOfSilentConnectionsKeepsNobodyOut) {
  HostileClient& ann = logIn("Ann");
  for (int port : {server->getGamePort(), server->getBattleServer().getPort()}) {
    HostileClient& first = connect(port);
    for (int i = 0; i < 120; ++i) connect(port);
    EXPECT_TRUE(first.isCutOff());
  }
  EXPECT_EQ(ann.ask(ServerProtocol::kPlayerChanges)["resCode"], GS_SUCCESS);
  logIn("Bob");
  pass(61);
  for (size_t i = 2; i < crowd.size(); ++i) EXPECT_TRUE(crowd[i]->isCutOff());
}

// While a hundred players keep the server busy, strangers connect and send requests of forty kilobytes.
TEST_F(LoadTest, StrangersWhoAreSentAwayTakeTheirQuestionsAlong) {
  std::vector<Turn> players(100);
  Clock::step(1900);
  const std::function<void(Turn&, int)> play = [&play](Turn& one, int times) {
    if (times > 0) one.ask([&play, &one, times] { play(one, times - 1); });
  };
  for (Turn& one : players) play(one, 14);
  const std::string body = R"(opCode=110001&params={"sdk_id":")" + std::string(40'000, 'x') + "\"}";
  const std::string request = StringFormat("POST / HTTP/1.1\r\nContent-Length: {}\r\n\r\n{}", body.size(), body);
  for (int i = 0; i < 2500; ++i) HostileClient(getWebPort()).floodFrames(request);
  for (int i = 0; i < 250; ++i) {
    Network::poll();
    noteMemory();
  }
  for (Turn& one : players) one.withdraw();
}

TEST_F(LoadTest, WhoHasLeftIsForgottenAndStillAnsweredOnlyOnce) {
  server->answer(kWork, [](Call& call) { return Value(call.player.add("develop.worked", 1)); });
  const Value bob = server.givePlayer("Bob");
  HostileClient& line = connect(server->getGamePort());
  line.login(bob);
  line.enterGame();
  EXPECT_EQ(line.ask(kWork)["data"], 1);
  crowd.clear();
  for (int i = 0; i < 25; ++i) {
    logIn("Mallory" + std::to_string(i));
    crowd.clear();
    pass(1);
  }
  pass(62);
  HostileClient& again = connect(server->getGamePort());
  EXPECT_EQ(again.resume(bob), GS_SUCCESS);
  EXPECT_EQ(again.askAgain(2, kWork)["data"], 1);
  const Value told = again.ask(kWork);
  EXPECT_EQ(told["data"], 2);
  EXPECT_EQ(told["d"]["player"]["rid"], bob["rid"])
      << "the server no longer knows what the game was told, so it must send all of the player's data";
}

TEST_F(LoadTest, OldAnswersAreKeptInBounds) {
  int count = 0;
  server->answer(kWork, [&](Call& call) {
    call.player.add("develop.worked", 1);
    return Value::map({{"count", ++count}, {"much", std::string(500'000, 'x')}});
  });
  HostileClient& mallory = logIn("Mallory");
  for (int i = 0; i < 30; ++i) mallory.ask(kWork);
  EXPECT_EQ(mallory.askAgain(31, kWork)["data"]["count"], 30)
      << "the newest answers must be kept for a lost connection";
  EXPECT_EQ(mallory.askAgain(28, kWork)["data"]["count"], 27);
  {
    Statement kept = server->getStore().getDatabase().prepare("select sum(length(text)) from answer");
    ASSERT_TRUE(kept.next());
    EXPECT_LT(kept.integer(0), 5'000'000);
  }

  Value flags = Value::map();
  for (int i = 0; i < 200; ++i) flags.set("flag" + std::to_string(i), std::string(1000, 'x'));
  EXPECT_EQ(mallory.ask(10602, Value::map({{"updateData", flags}}))["resCode"], 30004);
  for (int i = 0; i < 30; ++i) mallory.ask(10608, Value::map({{"question", "again?"}}));
  EXPECT_EQ(server->getStore().find("feedback", mallory.getRid())->get("list").size(), 20u);
}

TEST_F(LoadTest, InventedNamesInABattleReportLeaveNothing) {
  Record& mallory = person("Mallory");
  const Value team = BattleTeams::build(mallory, BattleTeams::getMainTeam(mallory));
  for (int report = 0; report < 8; ++report) {
    Value inputs = Value::list();
    for (int i = 0; i < 50'000; ++i) {
      const std::string name = std::to_string(report) + "invented name that nobody needs" + std::to_string(i);
      inputs.add(report % 2 ? Value::list({0, mallory.getId(), name})
                            : Value::list({0, mallory.getId(), "UseCard", Value::map({{"id", name}})}));
    }
    attempt([&] { Battles::begin(mallory, "test", Battles::atPoint("M01P02", team)); });
    EXPECT_EQ(attempt([&] {
                Battles::finish(mallory, "test", Value::map({{"opData", inputs}}));
              }),
              GS_BATTLE_VERIFY_ERROR2);
    inputs = {};
    noteMemory();
  }
}

TEST_F(LoadTest, InventedIdsLeaveNothing) {
  constexpr int kWearFrame = 10605;
  const std::string mallory = person("Mallory").getId();
  for (int i = 0; i < 150'000; ++i) {
    const std::string id = std::to_string(i) + std::string(190, 'x');
    ASSERT_EQ(server->ask(mallory, kWearFrame, Value::map({{"headFrame", id}})).resCode, GS_WRONG_PARAMETERS);
  }
}

TEST_F(LoadTest, InventedNamesInARealTimeBattleLeaveNothing) {
  const std::string rids[] = {person("Ann").getId(), person("Mallory").getId()};
  Value teams;
  for (const std::string& rid : rids)
    teams.set(rid, BattleTeams::build(server.player(rid), BattleTeams::getMainTeam(server.player(rid))));
  int64_t nowMs = Clock::nowMs(), id = 0;
  for (int battle = 0; battle < 12; ++battle) {
    const auto room = make<BattleRoom>(BattleRoom::Settings{.rids = {rids[0], rids[1]}, .teams = teams}, nowMs);
    for (const std::string& rid : rids) {
      room->setOnline(rid, true, nowMs);
      room->join(rid, {});
      room->handle(rid, BattleServerProtocol::kReady, {});
    }
    room->update(nowMs);
    for (int frame = 0; frame < 1500; ++frame) {
      for (int i = 0; i < 8; ++i)
        room->handle(rids[1], BattleServerProtocol::kOperate,
                     Value::map({{"id", ++id},
                                 {"msg", "UseCard"},
                                 {"args", Value::map({{"actor", std::to_string(id) + std::string(250, 'x')}})}}));
      room->update(nowMs += 50);
    }
    noteMemory();
  }
}

TEST_F(LoadTest, AMachineBringsSoManyNewPlayersADay) {
  const auto logIn = [&](const std::string& account) {
    Value answer;
    HttpClient::send({.url = server->getWebUrl(),
                      .postBody = R"(opCode=110001&params={"sdk_id":")" + account + "\"}",
                      .onDone = [&](const HttpAnswer& got) { answer = parseJson(got.body); }});
    TestServer::travelUntil([&] { return !answer.isNothing(); });
    return answer["status"].asInt(-1);
  };
  for (int i = 0; i < 20; ++i) EXPECT_EQ(logIn("mallory" + std::to_string(i)), GS_SUCCESS);
  EXPECT_EQ(logIn("mallory20"), 31012);
  EXPECT_EQ(logIn("mallory3"), GS_SUCCESS) << "an account that was made before must still get in";
  server->shiftClock(kDay);
  EXPECT_EQ(logIn("mallory20"), GS_SUCCESS);
}

TEST_F(LoadTest, AccountsThatAreRefusedLeaveNothing) {
  std::string name;
  for (int i = 0; i < 190; ++i) name += "\U0001F600";
  int sent = 0, heard = 0;
  server->setObserver([&](const Value&) { ++heard; });
  HostileClient& mallory = connect(getWebPort());
  for (int round = 0; round < 180; ++round) {
    std::string requests;
    for (int i = 0; i < 100; ++i) {
      const std::string body = StringFormat(R"(opCode=110001&params={{"sdk_id":"{}{}"}})", name, ++sent);
      requests += StringFormat("POST / HTTP/1.1\r\nContent-Length: {}\r\n\r\n{}", body.size(), body);
    }
    mallory.sendBytes(requests);
    ASSERT_TRUE(TestServer::travelUntil([&] {
      mallory.ignoreAnswers();
      return heard == sent;
    }));
  }
}

TEST_F(LoadTest, WhoNeverReadsHisPushesIsCutOff) {
  int number = 0;
  server->answer(kWork, [&](Call& call) {
    const Value news = Value::map({{"number", ++number}, {"much", std::string(10'000, 'x')}});
    for (const auto& one : crowd) server->push(one->getRid(), 1901, news);
    return Value(call.player.getId());
  });
  for (int i = 0; i < 8; ++i) logIn("Mallory" + std::to_string(i));
  HostileClient& eve = logIn("Eve");
  for (int i = 0; i < 1000; ++i) eve.ask(kWork);
  noteMemory();
  EXPECT_TRUE(crowd[0]->isCutOff());
}

TEST_F(LoadTest, AFileIsHeldOnceForAllWhoFetchIt) {
  for (int i = 0; i < 90; ++i) {
    connect(getWebPort()).sendBytes("GET /languages/JA.txt HTTP/1.1\r\n\r\n");
    noteMemory();
  }
}
