#include "qel/base/server/WaitingHandler.h"

#include "qel/base/server/ServerEvents.h"
#include "qel/base/server/WaitingManager.h"

void WaitingHandler::userInject() { mapEventListener(EVT_CONNECTION_BROKEN, &WaitingHandler::endWaiting); }

void WaitingHandler::handleWaitingEvent(WaitingEvent event) {
  constexpr double kLongestWaitMs = 15000;
  _lastEvent = event;
  if (event != WaitingEvent::kWaitNotify) return endWaiting();
  cancelDelayCall(_timeout);
  _timeout = delayCallByTime(kLongestWaitMs, bind(&WaitingHandler::endWaiting));
  if (std::exchange(_isWaiting, true) || !_waitingManager) return;
  _waitingManager->begin();
}

void WaitingHandler::endWaiting() {
  cancelDelayCall(_timeout);
  if (std::exchange(_isWaiting, false) && _waitingManager) _waitingManager->end();
}

void WaitingHandler::onDispose() {
  endWaiting();
  Injectable::onDispose();
}
