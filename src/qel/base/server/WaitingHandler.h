#pragma once

#include "engine/stage/Scheduler.h"
#include "vosk/Injectable.h"

class WaitingManager;

enum class WaitingEvent {
  // The answer comes as a push: block the player's input until `kNotify`, at most 15 seconds.
  kWaitNotify,
  kNotify,
  // The connection is gone for good.
  kUnrepairableErr,
};

class WaitingHandler : public Injectable {
 public:
  void handleWaitingEvent(WaitingEvent event);
  // The last one handled.
  WaitingEvent getEventType() const { return _lastEvent; }

 protected:
  void userInject() override;
  void onDispose() override;

 private:
  void endWaiting();

  Inject<WaitingManager> _waitingManager{this};
  WaitingEvent _lastEvent = WaitingEvent::kNotify;
  bool _isWaiting = false;
  DelayHandle _timeout;
};
