#include <gmock/gmock.h>

#include "engine/stage/Scheduler.h"
#include "foundation/Clock.h"
#include "foundation/EventDispatcher.h"
#include "foundation/Json.h"
#include "qel/battle/interactor/RTPVPAgent.h"
#include "qel/battle/interactor/RTPVPBattleDirector.h"
#include "qel/battle/interactor/RTPVPEvents.h"
#include "qel/battle/interactor/RTPVPService.h"
#include "qel/battle/session/RTPVPBattleSession.h"
#include "qel/rules/BattleServerProtocol.h"
#include "qel/rules/HeroTeam.h"
#include "vosk/Injector.h"

using testing::ElementsAre;

namespace {

// A server that accepts every request and sends the frames that the test names.
class YesServer : public MessagePipe {
 public:
  bool isOpen() const override { return true; }
  void send(std::string_view text) override {
    questions.push_back(parseJson(text));
    if (isSilent || questions.back()["op"] == overheard) return;
    onMessage(writeJson(Value::map({{"seq", questions.back()["seq"]}, {"resCode", 0}})));
  }
  void close() override {}

  std::vector<Value> asked(int operation) const {
    std::vector<Value> found;
    for (const Value& question : questions)
      if (question["op"].asInt() == operation) found.push_back(question["params"]);
    return found;
  }
  std::vector<Value> questions;
  bool isSilent = false;
  // The number of the operation that the server never answers; 0 for none.
  int overheard = 0;
};

class RTPVPBattleDirectorTest : public testing::Test {
 public:
  void onStopTick() { ++stops; }
  void onRequestError() { answers.push_back("error"); }
  void onResult(const Event& event) { results.push_back(event.getData()["resultData"]["reason"].asText()); }

 protected:
  RTPVPBattleDirectorTest() {
    Clock::setManual(true);
    _injector->mapValue("vosk_sharedEventDispatcher", events);
    _injector->mapSingleton<RTPVPAgent>();
    _injector->mapSingleton<RTPVPService>();
    _injector->getInstance<RTPVPAgent>()->setConnector([this](const std::string&, int) { return server; });
    auto service = _injector->getInstance<RTPVPService>();
    service->setRid("ann", "token");
    service->connect("far away", 1);
    server->onOpened();

    auto team = [](const char* rid) { return makePlayerBattleData(rid, rid, {{"H001", 1}}); };
    session = make<RTPVPBattleSession>(Value::map({{"players", Value::list({team("ann"), team("bob")})},
                                                   {"logicSeed", 1},
                                                   {"battleConfig", "Battle_Pvp"},
                                                   {"fieldCapacity", 6}}));
    session->buildAll();
    director = make<RTPVPBattleDirector>(session, service);
  }
  ~RTPVPBattleDirectorTest() override {
    director->dispose();
    _injector->dispose();
    Clock::setManual(false);
  }

  void release(std::initializer_list<int> frames, int withOperation = 0) {
    Value datas = Value::list();
    for (int frame : frames) {
      Value data = Value::map({{"frame", frame}});
      if (withOperation)
        data.set("ops", Value::list({Value::map(
                            {{"player", "ann"}, {"msg", "SwitchTarget"}, {"args", "random"}, {"id", withOperation}})}));
      datas.add(std::move(data));
    }
    director->syncFrameEvent(Value::map({{"frameDatas", datas}}));
  }
  void send() {
    director->sendMessage("SwitchTarget", {.isRandom = true}, [this](bool isAccepted, const Value& reason) {
      answers.push_back(isAccepted ? "yes" : reason.asText());
    });
  }

  int stops = 0;
  Ref<EventDispatcher> events = make<EventDispatcher>();
  Ref<YesServer> server = make<YesServer>();
  Ref<RTPVPBattleSession> session;
  Ref<RTPVPBattleDirector> director;
  std::vector<std::string> answers, results;

 private:
  Ref<Injector> _injector = make<Injector>();
};

}  // namespace

TEST_F(RTPVPBattleDirectorTest, NeverRunsAheadOfTheServer) {
  send();
  EXPECT_TRUE(server->asked(BattleServerProtocol::kOperate).empty());
  director->start();
  EXPECT_EQ(server->asked(BattleServerProtocol::kReady).size(), 1U);
  director->update(1000);
  const int atStart = director->getFrameCount();
  release({3, 2, 5});
  director->update(1000);
  EXPECT_EQ(director->getFrameCount(), atStart + 5);
  EXPECT_TRUE(server->asked(BattleServerProtocol::kConfirm).empty());
  release({12, 25, 40});
  ASSERT_EQ(server->asked(BattleServerProtocol::kConfirm).size(), 1U);
  EXPECT_EQ(server->asked(BattleServerProtocol::kConfirm)[0]["frame"].asInt(), 40);
  director->displayToTheEnd();
  director->update(60000);
  EXPECT_GT(director->getFrameCount(), 1000);
}

TEST_F(RTPVPBattleDirectorTest, AnOperationThatComesTooLateIsReportedOnceAndStillHappens) {
  double offset = 0;
  director->start();
  director->setComboOffsetFunc([&](double seconds) { offset = seconds; });
  send();
  send();
  EXPECT_EQ(server->asked(BattleServerProtocol::kOperate)[1]["frame"].asInt(), 20);
  release({19}, 1);
  EXPECT_LE(offset, 0);
  director->update(1000);
  EXPECT_THAT(answers, ElementsAre("yes"));
  release({21});
  director->update(0);
  director->update(50);
  EXPECT_THAT(answers, ElementsAre("yes", "ReqTimeOut"));
  release({22}, 2);
  director->update(1000);
  EXPECT_EQ(session->getBattleSimulator().getInputManager().getHistory().size(), 2U);
  EXPECT_EQ(answers.size(), 2U);
}

TEST_F(RTPVPBattleDirectorTest, StopsTheClockWhenTheServerFallsSilent) {
  events->addEventListener(EVT_RTPVP_BATTLE_STOPTICK, {this, &RTPVPBattleDirectorTest::onStopTick});
  director->start();
  director->update(9000);  // the server's silence doesn't count before the first frame
  release({1});
  director->update(5000);
  EXPECT_EQ(stops, 0);
  director->update(1);
  EXPECT_EQ(stops, 1);
  release({2});
  director->update(50);
  EXPECT_EQ(stops, 1);
}

TEST_F(RTPVPBattleDirectorTest, AQuestionWithoutAnAnswerIsReported) {
  events->addEventListener(EVT_RTPVP_REQ_ERROR, {this, &RTPVPBattleDirectorTest::onRequestError});
  director->start();
  server->overheard = BattleServerProtocol::kOperate;
  send();
  send();
  for (int seconds = 0; seconds < 10; ++seconds) {
    Clock::step(1000);
    LuaScheduler::updateAll(1);
  }
  EXPECT_THAT(answers, ElementsAre("error", "ReqTimeOut", "ReqTimeOut"));
}

// The scene shows the first result. Requests that fail because the connection ends must not bring another one.
TEST_F(RTPVPBattleDirectorTest, TheServersResultIsTheOnlyOne) {
  events->addEventListener(EVT_RTPVP_BATTLE_RESULT, {this, &RTPVPBattleDirectorTest::onResult});
  director->start();
  server->isSilent = true;
  send();
  server->onMessage(R"({"push": 2004, "data": {"resultData": {"winner": "ann", "reason": "WIPE_OUT"}}})");
  EXPECT_THAT(results, ElementsAre("WIPE_OUT"));
  EXPECT_THAT(answers, ElementsAre("ReqTimeOut"));
}

TEST(RTPVPSpeedScale, GrowsWithTheLag) {
  const std::pair<int, double> kScales[] = {{3, 1}, {4, 3}, {19, 10.5}, {20, 3}, {40, 5}};
  for (auto [lag, scale] : kScales)
    EXPECT_EQ(RTPVPBattleDirector::calcSpeedScale(lag), scale) << "with a lag of " << lag;
}
