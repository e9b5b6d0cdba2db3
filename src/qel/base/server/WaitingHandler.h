#pragma once

#include "engine/stage/Scheduler.h"
#include "vosk/Injectable.h"

class WaitingManager;

enum class WaitingEvent {
  // The answer will come as a push: the player's input is blocked until `kNotify`, at most 15 seconds.
  kWaitNotify,
  kNotify,
  // The connection is gone for good.
  kUnrepairableErr,
};

// Blocks the player's input while a feature waits for a push.
class WaitingHandler : public Injectable {
 public:
  void handleWaitingEvent(WaitingEvent event);
  // Returns the event that was handled last.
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
