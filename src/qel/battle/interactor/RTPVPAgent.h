#pragma once

#include <deque>
#include <map>
#include <optional>
#include <string>

#include "engine/net/MessagePipe.h"
#include "engine/stage/Scheduler.h"
#include "qel/base/server/Request.h"
#include "vosk/Injectable.h"

// The connection to a battle server. If the connection is lost, the agent tries for some seconds to restore it, and
// then sends the open requests again. Meanwhile, the battle goes on at the server.
class RTPVPAgent : public Injectable {
 public:
  // The result code of requests that are open when the connection ends, or that are sent without a connection.
  static constexpr int kLostCode = 1;

  // `rid` is the player's id, and `token` belongs to the player's account.
  void connect(const std::string& address, int port, const std::string& rid, const std::string& token);
  void disconnect();
  bool isConnected() const { return _state == State::kConnected; }
  int getPort() const { return _port; }
  // True if a server has answered at the port since the call of `connect`.
  bool hasReachedServer() const { return _hasReachedServer; }

  // The callback is called exactly once.
  void sendRequest(const std::string& rid, int operation, const Value& params, ResponseCallback callback);
  void registerPushHandler(int push, Callback<void(const Value& data)> handler) {
    _pushHandlers[push] = std::move(handler);
  }
  // Returns the time of the last measured round trip to the server in ms, also while a lost connection is being
  // restored; `std::nullopt` if there is no connection.
  std::optional<int64_t> getNetDelay() const { return _netDelayMs; }

  // Replaces the TCP connection. For tests.
  using Connector = Callback<Ref<MessagePipe>(const std::string& address, int port)>;
  void setConnector(Connector connector) { _connector = std::move(connector); }

 protected:
  void onDispose() override;

 private:
  enum class State { kClosed, kConnecting, kConnected, kRepairing };
  struct OpenRequest {
    std::string message;
    ResponseCallback callback;
    int64_t sentAtMs;
  };

  void open();
  void onOpened();
  void onClosed();
  void onMessage(std::string_view message);
  void onLoggedIn(int resCode);
  void update();
  // Fails the requests that have waited too long for an answer although the connection works.
  void giveUpLateRequests();
  void giveUp();

  State _state = State::kClosed;
  Connector _connector;
  Ref<MessagePipe> _pipe;
  Ref<ScheduledTask> _updating;
  std::string _address, _rid, _token;
  int _port = 0;
  bool _hasReachedServer = false;
  int64_t _triedAtMs = 0, _brokenSinceMs = 0, _heardAtMs = 0, _askedAtMs = 0;
  std::optional<int64_t> _netDelayMs;
  int64_t _lastSeq = 0;
  std::map<int64_t, OpenRequest> _requests;  // by number, so the oldest comes first
  std::map<int, Callback<void(const Value&)>> _pushHandlers;
};
