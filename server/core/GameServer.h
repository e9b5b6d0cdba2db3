#pragma once

#include <string>
#include <unordered_map>
#include <vector>

#include "engine/net/HttpServer.h"
#include "engine/net/MessageConnection.h"
#include "engine/stage/Scheduler.h"
#include "server/battle/BattleServer.h"
#include "server/core/Store.h"

class Call;

struct GameServerOptions {
  // Where the players live; ":memory:" forgets them with the server.
  std::string database = ":memory:";
  // 0 takes any free port.
  int gamePort = 0;
  int webPort = 0;
  int battlePort = 0;
  // Other machines may connect too, and are told this address.
  bool isPublic = false;
  std::string address = "127.0.0.1";
};

// The sample game server: all that a player's game talks to. It lives on the thread that polls the
// network, inside the game or in a program of its own. What it answers lies in operations/.
class GameServer : public Object {
 public:
  explicit GameServer(GameServerOptions options = {});
  ~GameServer() override;

  // Stopping cuts all connections. Starting takes the same ports again and reads all from the database.
  void start();
  void stop();

  int getGamePort() const { return _options.gamePort; }
  const std::string& getAddress() const { return _options.address; }
  // All that a game needs to find this server.
  std::string getWebUrl() const;

  // The server's time. Tests may set it apart from the device's.
  int64_t now() const { return nowMs() / 1000; }
  int64_t nowMs() const;
  void shiftClock(int64_t seconds) { _clockShiftMs += seconds * 1000; }

  // For real-time battles; its port is `getBattleServer().getPort()`.
  BattleServer& getBattleServer() { return *_battleServer; }

  Store& getStore() { return _store; }
  // Nothing when there is no such player.
  Ref<Record> findPlayer(const std::string& rid) { return _store.find("player", rid); }
  bool isOnline(const std::string& rid) const;
  std::vector<std::string> getOnlinePlayers() const;

  // To a player who is online; others miss it. Within a request it goes out after the answer, and only
  // if the request wasn't refused.
  void push(const std::string& rid, int pushId, Value fields = {});

  struct Answer {
    int resCode;
    Value data;
  };
  // A request in a player's name, without his game; that hears of the changes with its next answer. Not from
  // within another request.
  Answer ask(const std::string& rid, int operation, const Value& params = {});

  // For tests: sees every question of a game, {op, seq, params}.
  void setObserver(Callback<void(const Value&)> observer) { _observer = std::move(observer); }
  // For tests: answers an operation in place of whoever does it in operations/.
  void answer(int operation, Callback<Value(Call&)> handler) { _ownHandlers[operation] = std::move(handler); }
  // For tests: everything is done, but nobody hears of it.
  void loseAnswers(bool lose) { _isLosingAnswers = lose; }

 private:
  // One connection. It has a session once it has logged in.
  struct Visitor;
  // What an account does since its last login, over all reconnects.
  struct Session;
  struct Push {
    std::string rid;
    Value message;
  };

  void accept(const Ref<MessageConnection>& connection);
  void leave(Visitor* visitor);
  void send(Visitor& visitor, std::string_view message);
  void send(Visitor& visitor, const Value& message);
  void handle(Visitor& visitor, std::string_view message);
  void login(Visitor& visitor, const Value& params);
  Ref<Session> resumeSession(const std::string& uid, const std::string& id);
  Ref<Session> beginSession(const std::string& uid, const std::string& id);
  void answerRequest(Visitor& visitor, int operation, int64_t seq, const Value& params);
  std::string answerOnce(Session& session, int operation, int64_t seq, const Value& params);
  // Saves what the work changed when it goes well, else undoes it. Gives the result code.
  int perform(const Callback<void()>& work);
  Value run(Session& session, int operation, const Value& params);
  Value answerCall(Call& call, int operation);
  Value enterGame(Session& session, const Value& params);
  HttpServer::Answer answerWeb(const HttpServer::Question& question);
  void sendPushes();
  void tick();

  GameServerOptions _options;
  Store _store;
  Statement _findAnswer, _saveAnswer, _dropAnswers;
  Ref<MessageListener> _listener;
  Ref<HttpServer> _webServer;
  Ref<BattleServer> _battleServer;
  // Its own: it ticks on when the game around it starts anew.
  Ref<LuaScheduler> _scheduler;
  std::vector<Ref<Visitor>> _visitors;
  std::unordered_map<std::string, Ref<Session>> _sessionsByAccount;
  std::unordered_map<std::string, Session*> _sessionsByPlayer;
  std::vector<Push> _pushes;
  bool _isPerforming = false;
  bool _isLosingAnswers = false;
  int64_t _clockShiftMs = 0;
  Callback<void(const Value&)> _observer;
  std::unordered_map<int, Callback<Value(Call&)>> _ownHandlers;
};
