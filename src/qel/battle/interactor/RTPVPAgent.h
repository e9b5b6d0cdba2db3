#pragma once

#include <deque>
#include <map>
#include <optional>
#include <string>

#include "engine/net/MessagePipe.h"
#include "engine/stage/Scheduler.h"
#include "qel/base/server/Request.h"
#include "vosk/Injectable.h"

// The connection to a battle server. A lost one is repaired for some seconds; questions that were open
// are asked again, and the server takes up the battle where it was.
class RTPVPAgent : public Injectable {
 public:
  // What the last question of a lost connection is answered with.
  static constexpr int kLostCode = 1;

  // With the token of the account that the player belongs to.
  void connect(const std::string& address, int port, const std::string& rid, const std::string& token);
  void disconnect();
  bool isConnected() const { return _state == State::kConnected; }
  int getPort() const { return _port; }
  // Since `connect`, somebody has answered at that port.
  bool hasReachedServer() const { return _hasReachedServer; }

  // The callback is called once.
  void sendRequest(const std::string& rid, int operation, const Value& params, ResponseCallback callback);
  void registerPushHandler(int push, Callback<void(const Value& data)> handler) {
    _pushHandlers[push] = std::move(handler);
  }
  // Milliseconds to the server and back.
  std::optional<int64_t> getNetDelay() const { return _netDelayMs; }

  // Another way to reach a server than TCP; for tests.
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
  // The connection stands, but a question got no answer.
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
  std::map<int64_t, OpenRequest> _requests;  // in the order of asking
  std::map<int, Callback<void(const Value&)>> _pushHandlers;
};
