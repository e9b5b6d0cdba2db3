#include "qel/assets/Shorthand.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/text/Strings.h"
#include "qel/battle/interactor/RTPVPController.h"
#include "qel/battle/session/RTPVPBattleSession.h"
#include "qel/gameplay/contests/friendpvp/controller/FriendPvpSystem.h"
#include "qel/gameplay/contests/friendpvp/view/FriendPvpMediator.h"
#include "qel/gameplay/shared/battle/ClosedPort.h"
#include "qel/gameplay/social/chat/controller/ChatSystem.h"

namespace {

constexpr double kEnterTimeoutMs = 10000, kConnectRetryMs = 2000, kRoomHeartbeatSeconds = 10;

}  // namespace

// ---- Into the battle

void FriendPvpMediator::onEnterBattleCallback() {
  _startEnter = true;
  if (!_enterTimeout) _enterTimeout = delayCallByTime(kEnterTimeoutMs, bind(&FriendPvpMediator::onEnterTimeout));
  _friendPvpSystem->requestAckEnterBattle(
      _model->getRoomId(), whileAlive([this] {
        if (!_startEnter || !_friendPvpSystem->getBattleData() || _model->getState() != FriendPvpState::kBattle) return;
        connectBattleServer(isDateBattle() ? FriendRoomKind::kDate : FriendRoomKind::kFriend);
        _hasEnteredServer = true;
      }));
}

void FriendPvpMediator::connectBattleServer(std::string_view kind) {
  const Value data = _friendPvpSystem->getBattleData();
  if (!data) return;
  _friendPvpSystem->enterBattle(data["battleRoom"]["ip"].asText(), data["battleRoom"]["port"].asInt32(),
                                _model->getRoomId(), data["battleData"], kind);
}

void FriendPvpMediator::connectSucc() {
  _friendPvpSystem->connectSucc();
  showWaitingLayer(true);
}

void FriendPvpMediator::pvpContentFail() {
  cancelDelayCall(_retry);
  if (_startEnter) _retry = delayCallByTime(kConnectRetryMs, whileAlive([this] { connectBattleServer({}); }));
}

void FriendPvpMediator::showWaitingLayer(bool isShown) {
  child("waiting")->setPosition(_center);
  child("waiting")->setVisible(isShown);
}

void FriendPvpMediator::enterBattleScene(const Event& event) {
  showWaitingLayer(false);
  battleMatch(_controller->fetchBattleData(event.getData()), isDateBattle() ? "DateBattle_Scene" : kDefaultBgId);
  _friendPvpSystem->requestPvpConnection(1);
}

void FriendPvpMediator::onEnterBattleFailCallback() {
  cancelDelayCall(_retry);
  showWaitingLayer(false);
  _startEnter = false;
  cancelDelayCall(std::exchange(_enterTimeout, nullptr));
  _controller->errorLeave();
}

void FriendPvpMediator::onEnterTimeout() {
  onEnterBattleFailCallback();
  if (_hasEnteredServer && isBattlePortClosed(*this))
    tellOfClosedPort(*this);
  else
    ui::toast(*this, "RTPK_UI_65");
  if (_hasEnteredServer) _friendPvpSystem->requestPvpConnection(0);
}

void FriendPvpMediator::battleShowResult(const Value& resultData) {
  if (std::exchange(_isResultSent, true)) return;
  if (isDateBattle())
    _chatSystem->requestFinishBattle(resultData, _friendPvpSystem->bind(&FriendPvpSystem::onFinishAnswered));
  else
    _friendPvpSystem->requestFinishBattle(_model->getRoomId(), resultData);
}

// ---- Timers

void FriendPvpMediator::startPrepareTimer() {
  _bottom->child("preparetime")->setVisible(true);
  _secondsLeft = ConfigReader::getConfigValue("DateBattle_Countdown").asInt();
  _countdown =
      LuaScheduler::getInstance()->schedule(whileAlive([this](ScheduledTask*, double) { tickCountdown(); }), 1, true);
}

// Counts the seconds in which a challenge has to start, and then takes the player out of the room. The countdown stands
// still while the battle is being entered.
void FriendPvpMediator::tickCountdown() {
  // If the game goes on ticking in the background, it counts the seconds itself. So only those since the last tick may
  // be added when the player comes back.
  if (_resignTimeMs) homeResign();
  if (_startEnter) return;
  _bottom->setText("preparetime.Text_time", std::to_string(std::max<int64_t>(_secondsLeft, 0)));
  if (_secondsLeft > 0) {
    _secondsLeft -= 1 + std::exchange(_secondsAway, 0);
    return;
  }
  cancelDelayCall(_countdown);
  _chatSystem->requestLeaveRoom(_isHost ? _chatSystem->getChat()->getDateBattle()->getMessageId() : 0);
  _friendPvpSystem->gotoHomeView(Strings::get("DateBattle_CanceledTip"));
}

void FriendPvpMediator::updateCDTimeScheduler() {
  _friendPvpSystem->requestHeartBeat();
  if (_heartbeat) return;
  _heartbeat = LuaScheduler::getInstance()->schedule(
      whileAlive([this](ScheduledTask*, double) { _friendPvpSystem->requestHeartBeat(); }), kRoomHeartbeatSeconds);
}

void FriendPvpMediator::homeResign() { _resignTimeMs = GameServerAgent::remoteTimeMillis(); }

void FriendPvpMediator::onReconnectionSucc() {
  if (const auto since = std::exchange(_resignTimeMs, {}))
    _secondsAway = (GameServerAgent::remoteTimeMillis() - *since) / 1000;
  _friendPvpSystem->requestRefreshRoom(bind(&FriendPvpMediator::setupView));
}
