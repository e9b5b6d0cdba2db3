#pragma once

#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/net/HttpServer.h"
#include "engine/net/MessageConnection.h"
#include "engine/stage/Scheduler.h"
#include "foundation/Clock.h"
#include "server/battle/BattleServer.h"
#include "server/core/Sessions.h"
#include "server/core/Store.h"
#include "server/core/WorldClock.h"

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
  // What opens the developer console to a game on this machine; without it nothing does.
  std::string consoleKey;
};

// The sample game server: all that a player's game talks to. It lives on the thread that polls the
// network, inside the game or in a program of its own. What it answers lies in features/.
class GameServer : public Object {
 public:
  explicit GameServer(GameServerOptions options = {});
  ~GameServer() override;

  // Stopping cuts all connections. Starting takes the same ports again and reads all from the database.
  void start();
  void stop();

  int getGamePort() const { return _options.gamePort; }
  int getWebPort() const { return _options.webPort; }
  const std::string& getAddress() const { return _options.address; }
  bool isPublic() const { return _options.isPublic; }
  // All that a game needs to find this server.
  std::string getWebUrl() const;

  // The server's time. While the end of a phase is settled, it shows that moment.
  int64_t now() const { return nowMs() / 1000; }
  int64_t nowMs() const { return _settlingAt ? *_settlingAt * 1000 : _clock.nowMs(); }
  // For how long somebody hasn't been heard: it stands still while this server does, asleep or hanging.
  int64_t awakeMs() const { return nowMs() - (Clock::nowMs() - Clock::awakeMs()); }
  bool isSettling() const { return _settlingAt.has_value(); }
  // Also then the true one.
  int64_t getLatestTime() const { return _clock.nowMs() / 1000; }
  // For good, and only forward: within a request a step back refuses it, else it gives false. All that lies between is
  // settled before the next request.
  bool shiftClock(int64_t seconds);

  // For real-time battles; its port is `getBattleServer().getPort()`.
  BattleServer& getBattleServer() { return *_battleServer; }

  Store& getStore() { return _store; }
  // A person or one of the townsfolk; nothing when there is no such player.
  Ref<Record> findPlayer(const std::string& rid);
  bool isOnline(const std::string& rid) const;
  // Also while he is cut off and his game still tries to come back.
  bool hears(const std::string& rid) const;
  std::vector<std::string> getOnlinePlayers() const;
  // His session has shown the console's key, and is connected from this machine.
  bool holdsConsoleRight(const std::string& rid) const;
  void setConsoleKey(std::string key) { _options.consoleKey = std::move(key); }

  // To a player whose game hears it, now or once it has reconnected; others miss it. Within a request it goes out after
  // the answer, and only if the request wasn't refused.
  void push(const std::string& rid, int pushId, Value fields = {}, PushKind kind = PushKind::kNews);
  // For what his screen waits for, such as a match's result: he also gets it when this server was started anew
  // meanwhile.
  void pushState(const std::string& rid, int pushId, Value fields = {}, PushKind kind = PushKind::kResult);

  struct Answer {
    int resCode;
    Value data;
  };
  // A request in a player's name, without his game; that hears of the changes with its next answer. Not from
  // within another request.
  Answer ask(const std::string& rid, int operation, const Value& params = {});

  // The same within a request or hook, as a part of it: a refusal refuses the whole.
  Value act(Record& player, int operation, const Value& params = {});

  // Work outside requests as one transaction: saved when it goes well, else undone. Gives the result code. Within a
  // request or hook it simply is a part of that.
  int perform(const Callback<void()>& work);
  int performAt(int64_t time, const Callback<void()>& work);
  // Settles the phases that have ended, and lets townsfolk answer. Comes by itself each second and before requests.
  void catchUp();
  // Runs `Players::kChanged` now, for whoever can't wait for the end of the request.
  void followChanges(Record& player);

  // For tests: sees every question of a game, {op, seq, params}.
  void setObserver(Callback<void(const Value&)> observer) { _observer = std::move(observer); }
  // For tests: answers an operation in place of whoever does it in features/.
  void answer(int operation, Callback<Value(Call&)> handler) { _ownHandlers[operation] = std::move(handler); }
  // For tests: everything is done, but nobody hears of it.
  void loseAnswers(bool lose) { _isLosingAnswers = lose; }

 private:
  struct Push {
    std::string rid;
    PushKind kind;
    Value message;
    bool mustLeave = false;
  };

  void accept(const Ref<MessageConnection>& connection);
  void leave(Visitor* visitor);
  void send(Visitor& visitor, std::string_view message);
  void send(Visitor& visitor, const Value& message);
  void handle(Visitor& visitor, std::string_view message);
  void login(Visitor& visitor, const Value& params);
  void unlockConsole(Visitor& visitor, int64_t seq, std::string_view key);
  void answerRequest(Visitor& visitor, int operation, int64_t seq, const Value& params);
  std::string answerOnce(Session& session, int operation, int64_t seq, const Value& params);
  int performOnce(const Callback<void()>& work);
  void followAllChanges();
  void save(const Callback<void()>& more = {});
  Value run(const std::string& rid, int operation, const Value& params);
  Value answerCall(Call& call, int operation);
  Value enterGame(const Session& session, const Value& params);
  HttpServer::Answer answerWeb(const HttpServer::Question& question);
  int64_t drawPushNumber();
  void queuePush(Push push);
  void sendPushes();
  void tick();

  GameServerOptions _options;
  Store _store;
  Sessions _sessions;
  Ref<MessageListener> _listener;
  Ref<HttpServer> _webServer;
  Ref<BattleServer> _battleServer;
  // Its own: it ticks on when the game around it starts anew.
  Ref<LuaScheduler> _scheduler;
  std::vector<Ref<Visitor>> _visitors;
  std::vector<Push> _pushes;
  int64_t _lastPushNumber = 0;
  bool _isPerforming = false;
  // What the last refusal had to say beside its code.
  Value _refusalData;
  bool _isLosingAnswers = false;
  WorldClock _clock;
  std::optional<int64_t> _settlingAt;
  // When the calendar has more to settle, and with which topics that was worked out.
  int64_t _nextSettling = 0;
  int _settledEdition = 0;
  Callback<void(const Value&)> _observer;
  std::unordered_map<int, Callback<Value(Call&)>> _ownHandlers;
};
