#pragma once

#include <list>
#include <string>

#include "foundation/Value.h"
#include "server/core/Guest.h"
#include "tests/support/GameTest.h"
#include "tests/support/Refusals.h"
#include "tests/support/TestServer.h"

// A player who is logged in at the sample server, standing on the home screen. What the server keeps of him
// is `player()`.
//
//   class MailTest : public PlayingTest {
//    protected:
//     MailTest() : PlayingTest({{"level", 20}}) {}
//   };
class PlayingTest : public GameTest {
 protected:
  explicit PlayingTest(std::initializer_list<Value::Entry> fields = {}, Size window = {1136, 640});
  // The veteran, who has every feature open and something in each: `ArenaTest() : PlayingTest(kVeteran) {}`.
  enum Veteran { kVeteran };
  explicit PlayingTest(Veteran, std::initializer_list<Value::Entry> fields = {}, Size window = {1136, 640});
  ~PlayingTest() override;

  // As if the game were started anew: all that it knows comes from the server.
  void logInAgain();
  Record& player() { return server.player(_rid); }
  const std::string& rid() const { return _rid; }
  int64_t count(std::string_view itemId) { return player()["bag"]["items"][itemId]["count"].asInt(); }

  // Straight to the server, past the game: {resCode, data}.
  GameServer::Answer ask(int operation, const Value& params = {}) { return server->ask(_rid, operation, params); }
  void expectRefusals(std::initializer_list<RefusalCase> cases) { ::expectRefusals(*server, _rid, cases); }

  // A second person, online without a game: `Guest& bob = meet("Bob", {{"level", 20}}); bob.ask(42532, ...)`.
  Guest& meet(const std::string& account, std::initializer_list<Value::Entry> fields = {});

  // A tap and the answer to it.
  void tapAndWait(std::string_view path);
  // Lets the game and the messages go on until the condition holds; false when it doesn't within half a minute
  // of the game's time.
  bool playUntil(const Callback<bool()>& condition);
  // Until no request is open and the screen is at rest.
  void waitForServer();
  // Out of nowhere, also between a fight's question to the gate and the answer that begins it.
  void jumpToMainScene();

  TestServer server;

 private:
  void beginAs(const std::string& account, std::initializer_list<Value::Entry> fields);
  void logIn();
  // Whatever the mode: since the last scene without a fight somebody has asked whether the next one may begin.
  void watchGate();
  void onSwitchScene(const Event& event);
  void onPushView(const Event& event);
  void expectGateAsked();

  std::list<Guest> _guests;
  std::string _rid, _token;
  bool _hasAskedGate = false;
};
