#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <list>

#include "engine/stage/Scheduler.h"
#include "foundation/EventDispatcher.h"
#include "foundation/Json.h"
#include "foundation/Log.h"
#include "qel/battle/core/players/BattlePlayerController.h"
#include "qel/battle/interactor/RTPVPAgent.h"
#include "qel/battle/interactor/RTPVPBattleDirector.h"
#include "qel/battle/interactor/RTPVPController.h"
#include "qel/battle/interactor/RTPVPEvents.h"
#include "qel/battle/interactor/RTPVPService.h"
#include "qel/battle/session/RTPVPBattleSession.h"
#include "qel/rules/BattleServerProtocol.h"
#include "qel/rules/HeroTeam.h"
#include "server/battle/BattleServer.h"
#include "server/battle/ComputerMood.h"
#include "tests/EveryTest.h"
#include "tests/qel/battle/interactor/SlowNetwork.h"
#include "vosk/Injector.h"

namespace {

constexpr int kTickMs = 25;

// A game whose player uses whatever can be used.
class Client {
 public:
  Client(SlowNetwork& network, BattleServer& server, const std::string& rid, uint64_t seed) : _random(seed) {
    _injector->mapValue("vosk_sharedEventDispatcher", _dispatcher);
    _injector->mapSingleton<RTPVPAgent>();
    _injector->mapSingleton<RTPVPService>();
    _injector->mapSingleton<RTPVPController>();
    controller = _injector->getInstance<RTPVPController>();
    _injector->getInstance<RTPVPAgent>()->setConnector([&, this](const std::string&, int) -> Ref<MessagePipe> {
      return pipe = network.connect([&server](const Ref<MessagePipe>& far) { server.accept(far); });
    });
    _dispatcher->addEventListener(EVT_RTPVP_BATTLE_MATCH, {this, &Client::onMatch});
    _dispatcher->addEventListener(EVT_RTPVP_BATTLE_RESULT, {this, &Client::onResult});
    controller->getRtpvpService()->setRid(rid, "token of " + rid);
    controller->getRtpvpService()->connect("far away", 1);
  }
  ~Client() { _injector->dispose(); }

  void join(const std::string& roomId) { controller->getRtpvpService()->join(Value::map(), roomId, 1); }

  void onMatch(const Event& event) {
    if (session) return;
    session = controller->fetchBattleData(event.getData());
    const auto players = session->getParticipantPlayers();
    BattlePlayer& own = *players[players[0]->getId() == controller->getRtpvpService()->fetchRid() ? 0 : 1];
    _player = &own;
    _controller = controller->getDirector()->createPlayerController(own);
    controller->getDirector()->start();
  }
  void onResult(const Event& event) { result = event.getData()["resultData"]; }

  void update() {
    if (!session) return;
    const int lag = 4 + static_cast<int>(_random.random(3));
    controller->getDirector()->update(kTickMs * (lag > 5 ? 2 : 1));
    if (_random.random(8) == 1 && !isFinished()) playSomething();
  }
  int getFrame() const { return controller->getDirector()->getFrameCount(); }
  bool isFinished() const { return session && session->getBattleSimulator().isFinished(); }

  Ref<RTPVPController> controller;
  Ref<RTPVPBattleSession> session;
  Ref<SlowNetwork::Pipe> pipe;
  Value result;

 private:
  void playSomething() {
    std::vector<Name> fighters;
    for (const BattleFighter& fighter : _player->getFightersInCellsOrder()) fighters.push_back(fighter.getName());
    if (fighters.empty()) return;
    constexpr Name kOperations[] = {"UseCard",      "UseCard",   "UseCard",    "ExertUnique",
                                    "SwitchTarget", "SpawnUnit", "BreakCombo", "Nonsense"};
    OperationArgs args;
    args.actor = fighters[_random.random(static_cast<int64_t>(fighters.size())) - 1];
    args.idx = static_cast<int>(_random.random(0, 3));
    args.cellNo = static_cast<int>(_random.random(-1, 7));
    args.grade = static_cast<ComboGrade>(_random.random(0, 4));
    _controller->sendOpCommand(kOperations[_random.random(std::size(kOperations)) - 1], args);
  }

  Random _random;
  Ref<EventDispatcher> _dispatcher = make<EventDispatcher>();
  Ref<Injector> _injector = make<Injector>();
  BattlePlayer* _player = nullptr;
  std::unique_ptr<BattlePlayerController> _controller;
};

class RealTimeBattle : public testing::Test {
 protected:
  RealTimeBattle() {
    Clock::setManual(true);
    setLogSink([this](LogLevel, std::string_view line) { log += std::string(line) + "\n"; });
  }
  ~RealTimeBattle() override {
    end();
    setLogSink({});
    Clock::setManual(false);
  }

  void begin(uint64_t seed, int longestDelayMs) {
    end();
    network = std::make_unique<SlowNetwork>(seed, longestDelayMs);
    server = make<BattleServer>(
        [](const std::string& rid, const std::string& token) { return token == "token of " + rid; },
        [](const std::string& rid, const Value&) {
          return makePlayerBattleData(rid, rid, {{"H001", 1}, {"H003", 2}, {"H006", 4}, {"H007"}, {"H008"}});
        });
    a = std::make_unique<Client>(*network, *server, "ann", seed);
    b = std::make_unique<Client>(*network, *server, "bob", seed + 1);
    room = server->openRoom({.rids = {"ann", "bob"}, .logicSeed = static_cast<int64_t>(seed)});
    a->join(room);
    b->join(room);
  }
  void end() {
    a.reset();
    b.reset();
    server = nullptr;
    network = nullptr;
  }
  void tick() {
    Clock::step(kTickMs);
    network->deliver();
    server->update();
    a->update();
    b->update();
    LuaScheduler::updateAll(kTickMs / 1000.0);
  }
  // Lets time pass until the condition holds. Returns false if it doesn't within `seconds`.
  template <class F>
  bool passUntil(F condition, int seconds = 300) {
    for (int ticks = seconds * 1000 / kTickMs; ticks > 0 && !condition(); --ticks) tick();
    return condition();
  }

  bool passFrames(int frame) {
    const auto isThere = [frame](const auto& one) { return one->session && one->getFrame() > frame; };
    return passUntil([&] { return isThere(a) && isThere(b); });
  }

  // Sends requests that the game itself wouldn't send. Returns their result codes.
  std::vector<int> ask(Client& who, int operation, const std::vector<Value>& questions) {
    std::vector<int> codes;
    RTPVPService& service = *who.controller->getRtpvpService();
    for (const Value& params : questions)
      service.getAgent()->sendRequest(service.fetchRid(), operation, params,
                                      [&](const Response& response) { codes.push_back(response.resCode); });
    EXPECT_TRUE(passUntil([&] { return codes.size() == questions.size(); }, 5));
    return codes;
  }

  std::unique_ptr<SlowNetwork> network;
  Ref<BattleServer> server;
  std::unique_ptr<Client> a, b;
  std::string room, log;
};

}  // namespace

TEST_F(RealTimeBattle, BothPlayersSeeTheSameBattleOverABadNetwork) {
  for (uint64_t seed = 1; seed <= 20; ++seed) {
    SCOPED_TRACE("seed " + std::to_string(seed));
    begin(seed * 100, 300);
    Random trouble(seed);
    int cuts = 0;
    auto isOver = [&] { return a->result && b->result; };
    ASSERT_TRUE(passUntil([&] {
      if (cuts < 3 && a->session && b->session && trouble.random(600) == 1) {
        network->cut((trouble.random(2) == 1 ? a : b)->pipe);
        ++cuts;
      }
      return isOver();
    }));
    ASSERT_TRUE(passUntil([&] { return a->isFinished() && b->isFinished(); }, 20));
    EXPECT_EQ(a->session->getBattleSimulator().getChecksum(), b->session->getBattleSimulator().getChecksum());
    EXPECT_EQ(a->result, b->result);
    EXPECT_EQ(a->session->getBattleResultAndWinnerIds().winnerIds[0], a->result["winner"])
        << "Ann's game and the server name different winners; the server's result is " << writeJson(a->result);
  }
}

TEST_F(RealTimeBattle, ABattleThatGoesAnotherWayIsNoticedNamedAndEnded) {
  expectError("went apart");
  begin(5, 100);
  ASSERT_TRUE(passUntil([&] { return b->session && b->controller->getDirector()->getFrameCount() > 150; }));
  BattleFighter* fighter = b->session->getParticipantPlayers()[0]->getFightersInCellsOrder().first();
  fighter->getHealth().setHp(fighter->getHealth().getHp() + 1);
  ASSERT_TRUE(passUntil([&] { return a->result && b->result; }, 30));
  EXPECT_EQ(a->result["reason"].asText(), "difference");
  EXPECT_EQ(b->result["reason"].asText(), "difference");
  EXPECT_EQ(b->result["winner"].asText(), "ann") << "Bob's game was changed, so Ann must win";
  EXPECT_THAT(log, testing::HasSubstr("frame 200: left.1 hp is"));
}

TEST_F(RealTimeBattle, WhoFloodsItKeepsNobodyFromPlaying) {
  begin(7, 20);
  ASSERT_TRUE(passFrames(20));
  int64_t id = 1000;
  const auto plan = [&](const char* name, int frame) {
    return Value::map({{"msg", name}, {"args", Value::map({{"cellNo", 1}})}, {"frame", frame}, {"id", ++id}});
  };
  std::vector<Value> flood;
  const int now = b->getFrame();
  for (int frame = now; frame < now + 250; ++frame) flood.insert(flood.end(), 9, plan("SwitchTarget", frame));
  for (Value& one : flood) one.set("id", ++id);
  const std::vector<int> codes = ask(*b, BattleServerProtocol::kOperate, flood);
  EXPECT_GT(std::ranges::count(codes, GS_WRONG_PARAMETERS), 200)
      << "the server must refuse most of a flood of operations";
  EXPECT_THAT(ask(*a, BattleServerProtocol::kOperate, {plan("SwitchTarget", a->getFrame() + 30), plan("Magic", 0)}),
              testing::ElementsAre(GS_SUCCESS, GS_WRONG_PARAMETERS));

  std::map<int, int> heard;
  for (const int push : {BattleServerProtocol::kMatch, BattleServerProtocol::kShowEmoji})
    b->controller->getRtpvpService()->getAgent()->registerPushHandler(push, [&, push](const Value&) { ++heard[push]; });
  size_t frames = 0;
  b->controller->getRtpvpService()->getAgent()->registerPushHandler(
      BattleServerProtocol::kFrame, [&](const Value& data) { frames += data["frameDatas"].size(); });
  const Value join = Value::map({{"roomId", room}});
  for (int again = 0; again < 20; ++again) {
    ask(*b, BattleServerProtocol::kJoin, {join});
    ask(*b, BattleServerProtocol::kReady, {Value()});
    ask(*b, BattleServerProtocol::kEmoji, {Value::map({{"emoji", "love"}})});
  }
  EXPECT_EQ(heard[BattleServerProtocol::kMatch], 0);
  EXPECT_LE(heard[BattleServerProtocol::kShowEmoji], 3);
  EXPECT_LT(frames, 200u) << "joining again must not bring all frames again, only those of the meantime";
}

TEST_F(RealTimeBattle, AGameThatWasStartedAnewGetsItsBattleFromTheBeginning) {
  for (uint64_t seed = 30; seed < 34; ++seed) {
    SCOPED_TRACE("seed " + std::to_string(seed));
    begin(seed, 200);
    ASSERT_TRUE(passFrames(150));
    b = std::make_unique<Client>(*network, *server, "bob", seed + 9);
    b->join(room);
    ASSERT_TRUE(passUntil([&] { return a->result && b->result; }));
    ASSERT_TRUE(passUntil([&] { return a->isFinished() && b->isFinished(); }, 120));
    EXPECT_NE(a->result["reason"].asText(), "difference");
    EXPECT_EQ(a->session->getBattleSimulator().getChecksum(), b->session->getBattleSimulator().getChecksum());
  }
}

TEST_F(RealTimeBattle, AServerThatSleptBlamesNobody) {
  begin(8, 100);
  ASSERT_TRUE(passFrames(50));
  Clock::step(14000);
  ASSERT_TRUE(passFrames(150)) << "the battle must go on after the server has slept for 14 s";
  // A sleep of 20 s breaks off all battles. The first thing that the server hears afterwards is that Ann has left hers,
  // which must not make her lose.
  Clock::step(20000);
  server->letGo("ann");
  ASSERT_TRUE(passUntil([&] { return a->result && b->result; }, 20));
  EXPECT_EQ(a->result["winner"].asText(), "");
  EXPECT_EQ(b->result["winner"].asText(), "");
}

TEST_F(RealTimeBattle, WhoStaysAwayHasLeft) {
  begin(6, 100);
  ASSERT_TRUE(passUntil([&] { return b->session && b->controller->getDirector()->getFrameCount() > 50; }));
  b->controller->getRtpvpService()->disconnect();
  ASSERT_TRUE(passUntil([&] { return !a->result.isNothing(); }, 40));
  EXPECT_EQ(a->result["winner"].asText(), "ann");
  EXPECT_EQ(a->result["reason"].asText(), "PLAYER_LEFT");
}

TEST(ComputerMood, NowAndThenGivesUpWhenItsLastFighterStandsAloneAgainstMany) {
  const auto makeTeam = [](const char* rid) {
    return makePlayerBattleData(rid, rid, {{"H001", 1}, {"H003", 2}, {"H006", 4}, {"H007", 5}, {"H008", 6}});
  };
  const auto session =
      make<RTPVPBattleSession>(Value::map({{"battleConfig", "Battle_Pvp"},
                                           {"fieldCapacity", 6},
                                           {"logicSeed", 1},
                                           {"players", Value::list({makeTeam("ann"), makeTeam("bob")})}}));
  session->buildAll();
  const auto [ann, bob] = session->getParticipantPlayers();
  while (ann->getFightersInCellsOrder().size() < 5) session->getBattleSimulator().step();
  int given = 0;
  std::list<ComputerMood> moods;
  while (moods.size() < 50) moods.emplace_back(*ann, *bob, ComputerMood::Acts{.giveUp = [&given] { ++given; }});
  const auto countGivenUp = [&, &ann = ann](int left) {
    for (ComputerMood& mood : moods) mood.step(50);
    while (ann->getFightersInCellsOrder().size() > left)
      session->getBattleSimulator().getLogic().getContext().field.leave(*ann->getFightersInCellsOrder().first());
    for (ComputerMood& mood : moods)
      for (int ms = 0; ms < 5000; ms += 50) mood.step(50);
    return given;
  };
  EXPECT_EQ(countGivenUp(2), 0);
  EXPECT_THAT(countGivenUp(1), testing::AllOf(testing::Gt(0), testing::Lt(50)));
}
