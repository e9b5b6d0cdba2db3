/*
 * Keeps a connection to the battle server alive and matches its answers to requests by sequence
 * number. A successful login leads from connecting to connected, a lost pipe to repairing, and
 * giving up to closed. Requests stay in `_requests` until they are answered, late or dropped by
 * `disconnect`, so a new login can send them again. `update` drives heartbeats, time limits and
 * new attempts.
 */
#include "qel/battle/interactor/RTPVPAgent.h"

#include "engine/net/MessageConnection.h"
#include "foundation/Clock.h"
#include "foundation/ErrorTrap.h"
#include "foundation/Json.h"
#include "qel/base/text/ServerWords.h"
#include "qel/battle/interactor/RTPVPEvents.h"
#include "qel/rules/ServerProtocol.h"

namespace {

constexpr int64_t kConnectMs = 10000, kRepairMs = 12000;
// How long an attempt to connect may take, and the least time from its beginning to the next one if it fails.
constexpr int64_t kTryMs = 3000, kRetryMs = 500;
constexpr int64_t kHeartbeatMs = 1000, kLostAfterMs = 4000;
// A request fails after this time without an answer. The server answers at once, so only the way takes time.
constexpr int64_t kAnswerMs = 5000;

}  // namespace

void RTPVPAgent::onDispose() {
  disconnect();
  _pushHandlers.clear();
  Injectable::onDispose();
}

void RTPVPAgent::connect(const std::string& address, int port, const std::string& rid, const std::string& token) {
  disconnect();
  _address = address;
  _port = port;
  _hasReachedServer = false;
  _rid = rid;
  _token = token;
  _state = State::kConnecting;
  _brokenSinceMs = Clock::awakeMs();
  _updating = LuaScheduler::getInstance()->schedule(whileAlive([this](ScheduledTask*, double) { update(); }));
  open();
}

void RTPVPAgent::disconnect() {
  _state = State::kClosed;
  // The member is emptied before closing, so whatever the closing calls finds no pipe here.
  if (Ref<MessagePipe> pipe = std::exchange(_pipe, nullptr)) pipe->close();
  if (_updating) _updating->stop();
  _netDelayMs.reset();
  // The map is taken out first, because a callback may connect again and send requests, which
  // would change it during the loop.
  for (auto& [seq, request] : std::exchange(_requests, {}))
    trycall([&open = request] { open.callback({kLostCode, {}, {}, {}}); });
}

void RTPVPAgent::open() {
  _triedAtMs = Clock::awakeMs();
  _pipe = _connector ? _connector(_address, _port) : Ref<MessagePipe>(MessageConnection::connect(_address, _port));
  _pipe->onOpened = bind(&RTPVPAgent::onOpened);
  _pipe->onMessage = bind(&RTPVPAgent::onMessage);
  _pipe->onClosed = whileAlive([this](const std::string&) { onClosed(); });
}

void RTPVPAgent::onOpened() {
  _hasReachedServer = true;
  // Login and heartbeat share this time, and the delay is measured from it when the answer comes.
  _askedAtMs = Clock::awakeMs();
  _pipe->send(writeJson(
      Value::map({{"op", ServerProtocol::kLogin},
                  {"seq", ServerProtocol::kLoginSeq},
                  {"rid", _rid},
                  {"params", Value::map({{"token", _token}, {"isResuming", _state == State::kRepairing}})}})));
}

void RTPVPAgent::onLoggedIn(int resCode) {
  if (resCode != GS_SUCCESS) return giveUp();
  _heardAtMs = Clock::awakeMs();
  _netDelayMs = _heardAtMs - _askedAtMs;
  // The old state tells a first login from a resumed one, and so which event is sent below.
  const bool isFirst = std::exchange(_state, State::kConnected) == State::kConnecting;
  for (auto& [seq, request] : _requests) {
    // The time for an answer starts anew, so an outage doesn't make waiting requests late.
    request.sentAtMs = _heardAtMs;
    _pipe->send(request.message);
  }
  dispatch(Event(isFirst ? EVT_RTPVP_CONN_SUCC : EVT_RTPVP_CONN_RESUMED));
}

void RTPVPAgent::onClosed() {
  _pipe = nullptr;
  // While connecting or repairing, this is just a failed attempt. `_brokenSinceMs` stays as it is,
  // so the limit for the whole effort keeps running.
  if (_state != State::kConnected) return;
  _state = State::kRepairing;
  _brokenSinceMs = Clock::awakeMs();
}

// Called once a frame.
void RTPVPAgent::update() {
  const int64_t now = Clock::awakeMs();
  if (_state == State::kConnected) {
    // Every message that arrives while connected renews `_heardAtMs`, so only complete silence
    // leads here.
    if (now - _heardAtMs >= kLostAfterMs) {
      if (Ref<MessagePipe> pipe = std::exchange(_pipe, nullptr)) pipe->close();
      return onClosed();
    }
    giveUpLateRequests();
    // A callback or listener may have disconnected meanwhile, and then there is no pipe to send
    // on.
    if (_state != State::kConnected) return;
    if (now - _askedAtMs < kHeartbeatMs) return;
    _askedAtMs = now;
    _pipe->send(writeJson(Value::map({{"op", ServerProtocol::kHeartbeat}, {"seq", ServerProtocol::kHeartbeatSeq}})));
    return;
  }
  if (now - _brokenSinceMs >= (_state == State::kConnecting ? kConnectMs : kRepairMs)) return giveUp();
  // An attempt with a pipe, including its login, gets 3000 ms. If it fails after 200 ms, the next
  // one starts once 500 ms have passed since its beginning.
  if (now - _triedAtMs >= (_pipe ? kTryMs : kRetryMs)) open();
}

void RTPVPAgent::giveUpLateRequests() {
  std::vector<ResponseCallback> late;
  // Callbacks are only collected here and run after the erasing, since they may send new requests
  // and so change the map.
  std::erase_if(_requests, [&late, now = Clock::awakeMs()](auto& entry) {
    if (now - entry.second.sentAtMs < kAnswerMs) return false;
    late.push_back(std::move(entry.second.callback));
    return true;
  });
  if (late.empty()) return;
  dispatch(Event(EVT_RTPVP_REQ_ERROR));
  for (const ResponseCallback& callback : late) trycall([&] { callback({GS_TIMEOUT, {}, {}, {}}); });
}

void RTPVPAgent::giveUp() {
  // Must be read before `disconnect` sets the state to closed. A failed first connection sends
  // both events, a failed repair only the second.
  const bool wasConnecting = _state == State::kConnecting;
  disconnect();
  if (wasConnecting) dispatch(Event(EVT_RTPVP_CONN_FAIL));
  dispatch(Event(EVT_RTPVP_CONN_ERROR));
}

// ---- Messages

void RTPVPAgent::sendRequest(const std::string& rid, int operation, const Value& params, ResponseCallback callback) {
  if (_state == State::kClosed) {
    // The callback must not run before this function has returned.
    delayCallByTime(0, [callback] { callback({kLostCode, {}, {}, {}}); });
    return;
  }
  const int64_t seq = ++_lastSeq;
  OpenRequest& request = _requests[seq];
  request = {writeJson(Value::map({{"op", operation}, {"seq", seq}, {"rid", rid}, {"params", params}})),
             std::move(callback), Clock::awakeMs()};
  // In the other states, the message waits in `_requests` until `onLoggedIn` sends it.
  if (_state == State::kConnected) _pipe->send(request.message);
}

void RTPVPAgent::onMessage(std::string_view text) {
  const Value message = ServerWords::read(text);
  if (message.has("push")) {
    _heardAtMs = Clock::awakeMs();
    auto handler = _pushHandlers.find(message["push"].asInt32());
    if (handler != _pushHandlers.end()) trycall([&] { handler->second(message["data"]); });
    return;
  }
  const int64_t seq = message["seq"].asInt();
  const int resCode = message["resCode"].asInt32(GS_SERVER_ERROR);
  if (seq == ServerProtocol::kLoginSeq) return onLoggedIn(resCode);
  _heardAtMs = Clock::awakeMs();
  if (seq == ServerProtocol::kHeartbeatSeq) {
    _netDelayMs = _heardAtMs - _askedAtMs;
    return;
  }
  auto found = _requests.find(seq);
  // The request may have been given up as late, or answered already after being sent twice.
  if (found == _requests.end()) return;
  const ResponseCallback callback = std::move(found->second.callback);
  // Erased before its callback runs, so a callback that disconnects isn't called a second time.
  _requests.erase(found);
  if (resCode != GS_SUCCESS) dispatch(Event(EVT_RTPVP_LOGIC_ERROR, Value::map({{"resCode", resCode}})));
  trycall([&] { callback({resCode, message["data"], {}, {}}); });
}
