/*
 * Replays a kept request against a server on a copy of the store, breaking off at a different
 * point each time. `run` leads the trial: it compares the version of the database file before and
 * after each step, to see whether anything was saved, and finally sorts the request by its effect.
 * `ask` and `askInVain` differ in whether the answer arrives, and `restart` and `reconnect`
 * restore the session after each break. The steps build on each other, so their order matters.
 */
#include "tests/everything/CutRequests.h"

#include <gtest/gtest.h>

#include <cstdlib>

#include "engine/net/HttpClient.h"
#include "foundation/Clock.h"
#include "foundation/Format.h"
#include "foundation/Json.h"
#include "qel/rules/ConsoleProtocol.h"
#include "qel/rules/ServerProtocol.h"
#include "server/core/Call.h"
#include "tests/EveryTest.h"
#include "tests/support/TestServer.h"

namespace {

// A server on the copy of the store, with a player whose connection broke in the middle of a session.
class CutTrial {
 public:
  explicit CutTrial(const KeptRequest& request)
      : _request(request), _server({.database = request.store, .consoleKey = kKey}) {
    // The user's id is the part of `rid` before the underscore, such as "town" in "town_9". The
    // session has to be in the store before `reconnect`, which logs in by resuming it.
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
  // The line's callback writes to `_answer`, which is destroyed before `_line`, so the line is
  // closed first.
  ~CutTrial() { _line->close(); }

  KeptRequests::Effect run() {
    const std::string bagBefore = KeptRequests::readSavedBag(*_server, _request.rid);
    const int64_t before = readVersion();
    // Nothing waits between sending and stopping, so the server has no chance to read the request.
    send(_request.operation, kSeq, _request.params);
    restart();
    EXPECT_EQ(readVersion(), before) << "something was saved, though the server stopped before it had read the request";
    askWhileSavingFails();
    restart();
    EXPECT_EQ(readVersion(), before) << "something was saved, though saving the request's answer failed";

    // Here the request is carried out for the first time. The next `ask` repeats its number, so it
    // must get the stored answer and save nothing.
    askInVain(_request.operation, kSeq, _request.params);
    const int64_t after = readVersion();
    const Value answer = ask(_request.operation, kSeq, _request.params);
    EXPECT_EQ(readVersion(), after) << "the request was carried out again after a reconnect";
    if (after == before) return answer["resCode"] == GS_SUCCESS ? KeptRequests::kNone : KeptRequests::kRefused;
    EXPECT_EQ(answer["resCode"], GS_SUCCESS) << "the request was carried out, but the answer says that it failed";
    restart();
    EXPECT_TRUE(ask(_request.operation, kSeq, _request.params) == answer)
        << "after a restart, the server answers the same request otherwise";
    EXPECT_EQ(readVersion(), after) << "the request was carried out again after a restart";

    // A signed order counts as `kPaid` without a look at the bag, since payment is yet to come.
    // The comma runs the payment trial before the value is returned.
    if (const Value& order = answer["data"]["order"]; order.has("sign"))
      return payAgainAndAgain(order), KeptRequests::kPaid;
    return KeptRequests::readSavedBag(*_server, _request.rid) == bagBefore ? KeptRequests::kChanged
                                                                           : KeptRequests::kPaid;
  }

 private:
  static constexpr const char *kKey = "key", *kSession = "cut";
  static constexpr int64_t kSeq = 1'000'000;
  static constexpr int kFetchDelivery = 42310;

  void payAgainAndAgain(const Value& order) {
    _server->perform([this] { _server->findPlayer(_request.rid)->set("purse.cents", 100'000); });
    // This request tells the player's game all earlier changes, so the next answer holds only what the delivery
    // changes.
    ask(kFetchDelivery, kSeq + 1);
    tellAsPaid(order);
    askInVain(kFetchDelivery, kSeq + 2);
    EXPECT_TRUE(ask(kFetchDelivery, kSeq + 2)["d"]["player"].has("vipExp"))
        << "the player's game never hears of the delivered goods";
    const int64_t delivered = readVersion();
    // The payment is reported once more before the restart and once after it, so the server must
    // remember the delivery in the store and not just in memory.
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
    // The callback writes to a local variable, hence the wait. If no answer comes, the assertion
    // leaves the function before the empty `answer` is read.
    ASSERT_TRUE(TestServer::travelUntil([&] { return answer.has_value(); }));
    EXPECT_EQ(parseJson(answer->body)["status"], GS_SUCCESS);
  }

  void askWhileSavingFails() {
    allowErrors("the power is cut");
    Database& database = _server->getStore().getDatabase();
    // A temporary trigger belongs to this connection alone and is never written to the file. It
    // makes each insert into `answer` fail, and `run` then expects that the request's other
    // changes weren't saved either.
    database.execute(
        "create temp trigger cut before insert on answer begin select raise(abort, 'the power is cut'); end");
    ask(_request.operation, kSeq, _request.params);
    database.execute("drop trigger cut");
  }

  // Makes a request that the server carries out, but the connection breaks before the answer.
  void askInVain(int operation, int64_t seq, const Value& params = {}) {
    const size_t asked = _server.getAsked().size();
    _server->loseAnswers(true);
    send(operation, seq, params);
    EXPECT_TRUE(TestServer::travelUntil([&] { return _server.getAsked().size() > asked; }));
    // Answers must get through again before `reconnect`, which waits for the one to its login.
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
      // Pushed messages are skipped, so that `ask` can't take one for the answer to its request.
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
  // Takes the next answer without comparing its number, so only one request may be waiting at a
  // time. Emptying `_answer` makes the next call wait for a new one.
  Value ask(int operation, int64_t seq, const Value& params = {}) {
    send(operation, seq, params);
    EXPECT_TRUE(TestServer::travelUntil([&] { return !_answer.isNothing(); }));
    return std::exchange(_answer, {});
  }

  // Returns another number whenever the server has saved something.
  int64_t readVersion() {
    // SQLite changes `data_version` only for commits made by other connections, so the number is
    // read through `_file` and not through the server's own connection. Numbers from different
    // connections can't be compared, which is why `_file` stays open for the whole trial. Unsaved
    // changes would go unnoticed, so there must be none.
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

// Tries a request that changes something.
KeptRequests::Effect cutOff(const KeptRequest& request) { return CutTrial(request).run(); }

// Initialised before the tests start. Unless `CUT_REQUESTS` is set, to whatever value, `&&` stops
// before `tryAfterEachTest` is called.
const bool kCutsEveryTest =
    std::getenv("CUT_REQUESTS") && KeptRequests::tryAfterEachTest("Cut off", KeptRequests::kChanged, cutOff);

}  // namespace

CutRequests::CutRequests() : _requests(KeptRequests::kChanged) {}

int CutRequests::expectEachHappensOnce() { return _requests.tryEach(cutOff); }
