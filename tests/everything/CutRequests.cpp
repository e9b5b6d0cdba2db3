#include "tests/everything/CutRequests.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include <cstdlib>
#include <filesystem>
#include <map>

#include "engine/net/HttpClient.h"
#include "foundation/Clock.h"
#include "foundation/Format.h"
#include "foundation/Json.h"
#include "qel/rules/ConsoleProtocol.h"
#include "qel/rules/ServerProtocol.h"
#include "server/core/Call.h"
#include "server/features/events/activity/Activities.h"
#include "server/world/Townsfolk.h"
#include "tests/EveryTest.h"
#include "tests/support/TestServer.h"

namespace {

struct KeptRequest {
  std::string name;
  int operation;
  Value params;
  std::string rid, store;
  double wallSeconds;
};

// What a request did, the least first.
enum class Effect { kRefused, kNone, kChanged, kPaid };

struct Keeping {
  bool isOn = false;
  std::vector<KeptRequest> requests;
  // By name: the most that a request did which is kept or has stood the cuts.
  std::map<std::string, Effect> kept, shown;
} gKeeping;

std::string readSavedBag(GameServer& server, const std::string& rid) {
  Statement bag = server.getStore().getDatabase().prepare(
      "select value from record where kind = 'player' and key = 'bag' and id = ?");
  return bag.bind(1, rid).next() ? std::string(bag.text(0)) : "";
}

// All events share one operation, so theirs are told apart: "GOLDEGG:101".
std::string nameRequest(Call& call, int operation) {
  const Value& command = call["params"]["doActivityType"];
  const auto event =
      command ? Activities::find(call.player, call[call["childId"].text().empty() ? "activityId" : "childId"].text())
              : std::nullopt;
  return event ? StringFormat("{}:{}", event->getType(), command.asText()) : std::to_string(operation);
}

// Some tests make up operations of their own, which the copy's server lacks.
bool isRealOperation(int operation) {
  return std::ranges::any_of(Topics::getAll(), [=](const Operations* topic) {
    return std::ranges::count(topic->handlers, operation, &Operations::Entry::operation) > 0;
  });
}

// The handler has run and nothing is saved yet, so the file is as it was before the request.
void keepRequest(Call& call, int operation) {
  const std::string& rid = call.player.getId();
  Store& store = call.server.getStore();
  if (!gKeeping.isOn || Townsfolk::isOne(rid) || !store.hasChanges() || !isRealOperation(operation)) return;
  const std::string name = nameRequest(call, operation);
  Effect& best = gKeeping.kept[name];
  if (best == Effect::kPaid) return;
  const Effect effect =
      writeJson(call.player["bag"]) == readSavedBag(call.server, rid) ? Effect::kChanged : Effect::kPaid;
  if (effect <= best) return;
  best = effect;
  const std::string file = StringFormat(BUILD_DIR "/tests/cut.{}.{}.db", getpid(), gKeeping.requests.size());
  std::filesystem::remove(file);
  store.getDatabase().prepare("vacuum into ?").bind(1, file).run();
  gKeeping.requests.push_back({name, operation, call.getUnchecked(), rid, file, Clock::wallSeconds()});
}

// A server on the copy, and a player there who was cut off in the middle of a session.
class CutTrial {
 public:
  explicit CutTrial(const KeptRequest& request)
      : _request(request), _server({.database = request.store, .consoleKey = kKey}) {
    const std::string uid = request.rid.substr(0, request.rid.find('_'));
    _server->perform([&] {
      _token = Accounts::giveToken(*_server, uid);
      const Ref<Record> session = _server->getStore().findOrMake("session", uid);
      session->set("id", kSession);
      session->set("rid", request.rid);
    });
    _server->catchUp();
    reconnect();
  }
  ~CutTrial() { _line->close(); }

  Effect run() {
    const std::string bagBefore = readSavedBag(*_server, _request.rid);
    const int64_t before = readVersion();
    send(_request.operation, kSeq, _request.params);
    restart();
    EXPECT_EQ(readVersion(), before) << "the server stopped before it had read it";
    askWhileSavingFails();
    restart();
    EXPECT_EQ(readVersion(), before) << "a part of it stayed, though its answer could not be saved";

    askInVain(_request.operation, kSeq, _request.params);
    const int64_t after = readVersion();
    const Value answer = ask(_request.operation, kSeq, _request.params);
    EXPECT_EQ(readVersion(), after) << "it happened again after a reconnect";
    if (after == before) return answer["resCode"] == GS_SUCCESS ? Effect::kNone : Effect::kRefused;
    EXPECT_EQ(answer["resCode"], GS_SUCCESS) << "it happened, and he is told that it didn't";
    restart();
    EXPECT_TRUE(ask(_request.operation, kSeq, _request.params) == answer) << "the new server answers otherwise";
    EXPECT_EQ(readVersion(), after) << "it happened again after a restart";

    if (const Value& order = answer["data"]["order"]; order.has("sign")) return payAgainAndAgain(order), Effect::kPaid;
    return readSavedBag(*_server, _request.rid) == bagBefore ? Effect::kChanged : Effect::kPaid;
  }

 private:
  static constexpr const char *kKey = "key", *kSession = "cut";
  static constexpr int64_t kSeq = 1'000'000;
  static constexpr int kFetchDelivery = 42310;

  void payAgainAndAgain(const Value& order) {
    // From here on his game knows all.
    ask(kFetchDelivery, kSeq + 1);
    tellAsPaid(order);
    askInVain(kFetchDelivery, kSeq + 2);
    EXPECT_TRUE(ask(kFetchDelivery, kSeq + 2)["d"]["player"].has("vipExp")) << "his game never hears of the goods";
    const int64_t delivered = readVersion();
    tellAsPaid(order);
    restart();
    tellAsPaid(order);
    EXPECT_EQ(readVersion(), delivered) << "the order was delivered again";
  }

  void tellAsPaid(const Value& order) {
    std::optional<HttpAnswer> answer;
    HttpClient::send({.url = _server->getWebUrl(),
                      .postBody = "opCode=42390&params=" + writeJson(order),
                      .onDone = [&](const HttpAnswer& given) { answer = given; }});
    ASSERT_TRUE(TestServer::travelUntil([&] { return answer.has_value(); }));
    EXPECT_EQ(parseJson(answer->body)["status"], GS_SUCCESS);
  }

  void askWhileSavingFails() {
    allowErrors("the power is cut");
    Database& database = _server->getStore().getDatabase();
    database.execute(
        "create temp trigger cut before insert on answer begin select raise(abort, 'the power is cut'); end");
    ask(_request.operation, kSeq, _request.params);
    database.execute("drop trigger cut");
  }

  // The server handles it, and the line breaks before the answer.
  void askInVain(int operation, int64_t seq, const Value& params = {}) {
    const size_t asked = _server.getAsked().size();
    _server->loseAnswers(true);
    send(operation, seq, params);
    EXPECT_TRUE(TestServer::travelUntil([&] { return _server.getAsked().size() > asked; }));
    _server->loseAnswers(false);
    reconnect();
  }

  void restart() {
    _server->stop();
    _server->start();
    reconnect();
  }

  void reconnect() {
    if (_line) _line->close();
    _line = MessageConnection::connect("127.0.0.1", _server->getGamePort());
    _line->onMessage = [this](std::string_view text) {
      if (const Value message = parseJson(text); !message.has("push")) _answer = message;
    };
    EXPECT_TRUE(TestServer::travelUntil([&] { return _line->isOpen(); }));
    const Value login = Value::map({{"token", _token}, {"session", kSession}, {"resume", true}});
    EXPECT_EQ(ask(ServerProtocol::kLogin, ServerProtocol::kLoginSeq, login)["resCode"], GS_SUCCESS);
    ask(ConsoleProtocol::kUnlock, 1, Value::map({{"key", kKey}}));
  }

  void send(int operation, int64_t seq, const Value& params) {
    _line->send(writeJson(Value::map({{"op", operation}, {"seq", seq}, {"params", params}})));
  }
  Value ask(int operation, int64_t seq, const Value& params = {}) {
    send(operation, seq, params);
    EXPECT_TRUE(TestServer::travelUntil([&] { return !_answer.isNothing(); }));
    return std::exchange(_answer, {});
  }

  // Another number whenever the server has saved anything.
  int64_t readVersion() {
    EXPECT_FALSE(_server->getStore().hasChanges());
    Statement version = _file.prepare("pragma data_version");
    return version.next() ? version.integer(0) : 0;
  }

  const KeptRequest& _request;
  TestServer _server;
  const Database _file{_request.store};
  Ref<MessageConnection> _line;
  std::string _token;
  Value _answer;
};

class EveryTestsRequests : public testing::EmptyTestEventListener {
  void OnTestStart(const testing::TestInfo&) override { _requests.emplace(); }
  void OnTestEnd(const testing::TestInfo&) override {
    _requests->expectEachHappensOnce();
    _requests.reset();
  }
  std::optional<CutRequests> _requests;
};

// The list owns it.
const bool kCutsEveryTest =
    std::getenv("CUT_REQUESTS") && (testing::UnitTest::GetInstance()->listeners().Append(new EveryTestsRequests), true);

}  // namespace

CutRequests::CutRequests() : _listener(Operations().onDone(keepRequest)) { gKeeping.isOn = true; }

CutRequests::~CutRequests() {
  gKeeping.isOn = false;
  for (const KeptRequest& request : std::exchange(gKeeping.requests, {})) std::filesystem::remove(request.store);
  // One that the copy refused, because it needs a room or the test's own hooks, gets another chance.
  gKeeping.kept = gKeeping.shown;
}

int CutRequests::expectEachHappensOnce() {
  static constexpr const char* kWords[] = {"is refused by the copy", "changes nothing", "changes once", "pays once"};
  gKeeping.isOn = false;
  int paying = 0;
  for (const KeptRequest& request : gKeeping.requests) {
    SCOPED_TRACE(StringFormat("operation {} with {}", request.operation, writeJson(request.params).substr(0, 300)));
    Clock::pinWall(request.wallSeconds);
    const Effect effect = CutTrial(request).run();
    Effect& shown = gKeeping.shown[request.name];
    shown = std::max(shown, effect);
    paying += effect == Effect::kPaid;
    if (kCutsEveryTest) std::printf("Cut off, %s %s\n", request.name.c_str(), kWords[static_cast<int>(effect)]);
  }
  return paying;
}
