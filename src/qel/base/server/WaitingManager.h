#pragma once

#include "vosk/Injectable.h"

// Counts what the player has to wait for: requests, web calls, announced pushes, loading screens. While there is any,
// the waiting overlay blocks the player's input; it listens to `EVT_WAITING_CHANGED`.
class WaitingManager : public Injectable {
 public:
  void begin();
  void end();
  bool isWaiting() const { return _count > 0; }

 private:
  int _count = 0;
};
