#pragma once

#include <chrono>
#include <string>
#include <thread>
#include <vector>

#include "engine/net/Network.h"
#include "server/core/Accounts.h"
#include "server/core/GameServer.h"
#include "tests/support/ReservedPort.h"

// The sample server inside a test, with players as the test wants them:
//
//   TestServer server;
//   Value player = server.givePlayer("Ann", {{"level", 30}});   // {rid, token}
//   ... the game connects to 127.0.0.1, server->getGamePort() ...
//   EXPECT_EQ(server.asked(10401)["params"]["goodsId"].asInt(), 3);
//   server->push(rid, 1901);
//   server->stop(); ... server->start();
class TestServer {
 public:
  explicit TestServer(GameServerOptions options = {}) {
    options.gamePort = _gamePort.getNumber();
    options.webPort = _webPort.getNumber();
    options.battlePort = _battlePort.getNumber();
    _server = make<GameServer>(std::move(options));
    _server->setObserver([this](const Value& question) { _asked.push_back(question); });
    _server->start();
  }
  ~TestServer() { _server->stop(); }

  GameServer* operator->() const { return _server.get(); }
  GameServer& operator*() const { return *_server; }

  // Returns {rid, token} of the account's player on the first server. A new player has the values of
  // data/server/newPlayer. Sets `fields`, each given by its path. The account "veteran" gets the veteran.
  Value givePlayer(const std::string& account, std::initializer_list<Value::Entry> fields = {}) {
    const Accounts::Access access = Accounts::letIn(*_server, account);
    _server->perform([&] {
      for (const Value::Entry& field : fields) player(access.rid).set(field.key, field.value);
    });
    return Value::map({{"rid", access.rid}, {"token", access.token}});
  }
  // Returns the player's record and holds it from then on, since the store drops idle records.
  Record& player(const std::string& rid) { return *(_players[rid] = _server->findPlayer(rid)); }

  // Returns all requests so far, also those to the web API: {op, seq, params}. Heartbeats and logins to the game's port
  // are left out.
  const std::vector<Value>& getAsked() const { return _asked; }
  // Returns the last request of an operation, or `Value()` if there was none.
  Value asked(int operation) const {
    for (size_t i = _asked.size(); i-- > 0;)
      if (_asked[i]["op"].asInt() == operation) return _asked[i];
    return {};
  }
  int countAsked(int operation) const {
    int count = 0;
    for (const Value& question : _asked) count += question["op"].asInt() == operation;
    return count;
  }

  // Lets messages travel until the condition holds. For the game, time stands still meanwhile. Returns false if the
  // condition doesn't hold within five seconds.
  template <class Condition>
  static bool travelUntil(Condition condition) {
    auto begin = std::chrono::steady_clock::now();
    while (!condition()) {
      if (std::chrono::steady_clock::now() - begin > std::chrono::seconds(5)) return false;
      Network::wait(1);
    }
    return true;
  }

 private:
  ReservedPort _gamePort, _webPort, _battlePort;
  Ref<GameServer> _server;
  std::unordered_map<std::string, Ref<Record>> _players;
  std::vector<Value> _asked;
};
