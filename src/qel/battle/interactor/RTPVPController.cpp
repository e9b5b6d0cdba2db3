/*
 * Feeds a battle's director with the server's events until a result arrives. `fetchBattleData` has
 * to come first: it makes the director and sets `_isRunning`, without which frames, results and
 * connection errors are ignored. A result clears that flag and stays in `_finishData`, whether the
 * server sent it or `onConnectionError` made it.
 */
#include "qel/battle/interactor/RTPVPController.h"

#include "foundation/JuxLogger.h"
#include "foundation/Log.h"
#include "qel/base/server/ServerVersion.h"
#include "qel/base/text/Strings.h"
#include "qel/battle/interactor/RTPVPBattleDirector.h"
#include "qel/battle/interactor/RTPVPEvents.h"
#include "qel/battle/interactor/RTPVPService.h"
#include "qel/battle/session/RTPVPBattleSession.h"
#include "qel/utils/toast/ToastEvent.h"

// Defined here because the header only declares the types that its members refer to.
RTPVPController::RTPVPController() = default;
RTPVPController::~RTPVPController() = default;

void RTPVPController::userInject() {
  mapEventListener(EVT_RTPVP_BATTLE_FRAME, &RTPVPController::onFrame);
  mapEventListener(EVT_RTPVP_BATTLE_RESULT, &RTPVPController::onResult);
  mapEventListener(EVT_RTPVP_CONN_ERROR, &RTPVPController::onConnectionError);
}

void RTPVPController::onDispose() {
  if (_director) _director->dispose();
  _director = nullptr;
  Actor::onDispose();
}

Ref<RTPVPBattleSession> RTPVPController::fetchBattleData(const Value& matchData) {
  auto session = make<RTPVPBattleSession>(matchData);
  session->buildAll();
  _director = make<RTPVPBattleDirector>(session, Ref<RTPVPService>(_service.get()));
  _finishData = {};
  _isRunning = true;
  return session;
}

Ref<RTPVPBattleDirector> RTPVPController::getDirector() const { return _director; }
RTPVPService* RTPVPController::getRtpvpService() const { return _service.get(); }

void RTPVPController::leave() { _service->leave(); }

void RTPVPController::errorLeave() {
  // Cleared first: without a connection, `leave` can itself lead to a result event, which
  // `onResult` then ignores.
  _isRunning = false;
  _service->leave();
  _service->disconnect();
}

void RTPVPController::onFrame(const Event& event) {
  if (!_isRunning) return;
  _director->syncFrameEvent(event.getData());
  // Comes after the new frames are taken in, so that they count towards the lag.
  _director->clientSpeedUp();
}

// The director isn't stopped, so the frames that the server has sent are still played to the end.
void RTPVPController::onResult(const Event& event) {
  if (!_isRunning) return;
  _isRunning = false;
  _finishData = event.getData()["resultData"];
  const Value& detail = _finishData["detail"];
  // Only a "difference" result is looked into further, using the frame and the server's state in
  // `detail`.
  if (_finishData["reason"].text() != "difference") return;
  if (!ServerVersion::explain().empty()) dispatch(ShowTipEvent(Strings::get("Version_WentApart")));
  const std::string difference = _director->findDifference(detail["frame"].asInt32(), detail["state"]);
  logError("the battles of the two players went apart: {}", difference);
  JuxLogger::error("rtpvp", "difference: {}", difference);
}

void RTPVPController::onConnectionError() {
  // Goes out as an ordinary result event, so `onResult` and other listeners need no separate path.
  // After a result, the flag is off and no second one is made.
  if (_isRunning)
    dispatch(Event(EVT_RTPVP_BATTLE_RESULT, Value::map({{"resultData", Value::map({{"reason", "disconnect"}})}})));
}
