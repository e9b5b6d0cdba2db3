/*
 * Sends the player's requests through the shared agent and turns its pushes into events. `setRid`
 * has to come before `connect`, which hands the stored id and token to the agent. A battle ends in
 * `battleFinish`, reached by a result push or by a request that fails with the lost code.
 * `_isOwnConnection` keeps out results of connections that this service didn't open, and
 * `_isDisconnecting` marks failures that it causes itself.
 */
#include "qel/battle/interactor/RTPVPService.h"

#include "foundation/JuxLogger.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/battle/interactor/RTPVPAgent.h"
#include "qel/battle/interactor/RTPVPEvents.h"
#include "qel/rules/BattleServerProtocol.h"

using namespace BattleServerProtocol;

void RTPVPService::userInject() {
  auto forward = [this](int push, EventType event) {
    _agent->registerPushHandler(push, whileAlive([this, event](const Value& data) { dispatch(Event(event, data)); }));
  };
  forward(kMatch, EVT_RTPVP_BATTLE_MATCH);
  forward(kFrame, EVT_RTPVP_BATTLE_FRAME);
  forward(kShowEmoji, EVT_RTPVP_BATTLE_EMOJI);
  _agent->registerPushHandler(kResult, whileAlive([this](const Value& data) {
                                // Unlike the pushes above, a result closes the connection, so it
                                // mustn't act on one that belongs to another mode.
                                if (_isOwnConnection) battleFinish(data);
                              }));
}

RTPVPAgent* RTPVPService::getAgent() const { return _agent.get(); }

void RTPVPService::setRid(const std::string& rid, const std::string& accountToken) {
  _rid = rid;
  _accountToken = accountToken;
}

void RTPVPService::connect(const std::string& address, int port) {
  _agent->connect(address, port, _rid, _accountToken);
  _isOwnConnection = true;
}

void RTPVPService::connectAs(const std::string& rid, const std::string& address, int port) {
  const GameServerAgent* gameServer = GameServerAgent::getInstance();
  // The old connection doesn't need the new id any more, but `connect` below reads it.
  setRid(rid, gameServer->getAccountToken());
  // An open connection belongs to another battle.
  disconnect();
  connect(address.empty() ? gameServer->getAddress() : address, port);
}

void RTPVPService::disconnect() {
  _isOwnConnection = false;
  // Set just around the call, because the agent fails its open requests during it and their
  // callbacks in `send` read the flag.
  _isDisconnecting = true;
  _agent->disconnect();
  _isDisconnecting = false;
}

// ---- Requests

void RTPVPService::join(const Value& battleData, const Value& roomId, int type, ResponseCallback callback) {
  send(kJoin, Value::map({{"team", battleData}, {"roomId", roomId}, {"type", type}}), std::move(callback));
}
void RTPVPService::ready() { send(kReady, Value::map()); }
void RTPVPService::leave() { send(kLeave, Value::map()); }
void RTPVPService::finish(const Value& data) { send(kFinish, data); }
void RTPVPService::emoji(const Value& data) { send(kEmoji, data); }
void RTPVPService::confirm(int frame, const Value& info) {
  send(kConfirm, Value::map({{"frame", frame}, {"info", info}}));
}
void RTPVPService::operate(Value data, ResponseCallback callback) {
  data.set("player", _rid);
  send(kOperate, data, std::move(callback));
}

void RTPVPService::send(int operation, const Value& params, ResponseCallback callback) {
  JuxLogger::info("rtpvp", "opType: {}", operation);
  JuxLogger::info("rtpvp", "params: {}", params);
  _agent->sendRequest(_rid, operation, params, whileAlive([this, callback](const Response& response) {
                        JuxLogger::info("rtpvp", "resp: {}", response.resCode);
                        // When this service closes the connection itself, open requests fail too, but that isn't a lost
                        // battle.
                        if (response.resCode == RTPVPAgent::kLostCode && !_isDisconnecting)
                          battleFinish(Value::map({{"resultData", Value::map({{"reason", "disconnect"}})}}));
                        // Runs last: after a lost connection, the result event is already out when
                        // the caller hears of the failure.
                        callback(response);
                      }));
}

// ---- Pushes

void RTPVPService::battleFinish(const Value& data) {
  // Closed before the event goes out, so a listener that connects anew doesn't have its new
  // connection cut here.
  disconnect();
  dispatch(Event(EVT_RTPVP_BATTLE_RESULT, data));
}

void RTPVPService::speedUp(double newScale) { dispatch(Event(EVT_RTPVP_BATTLE_SPEEDUP, newScale)); }
void RTPVPService::stopTick() { dispatch(Event(EVT_RTPVP_BATTLE_STOPTICK)); }
