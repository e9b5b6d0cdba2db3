#pragma once

#include <cstdint>
#include <vector>

#include "foundation/Callback.h"

// A countdown in battle time. It runs from `restart` until it has reached its time-out; a callback
// that restarts it makes it repeat.
class BattleTimer {
 public:
  explicit BattleTimer(int timeout, Callback<void(BattleTimer&)> callback = {})
      : _timeout(timeout), _callback(std::move(callback)) {}

  void setCallback(Callback<void(BattleTimer&)> callback) { _callback = std::move(callback); }
  int getTimeout() const { return _timeout; }
  void setTimeout(int timeout) { _timeout = timeout; }
  int getElapsed() const { return _isDone ? 0 : _elapsed; }
  bool isDone() const { return _isDone; }
  void restart() {
    _elapsed = 0;
    _isDone = false;
  }
  // Ends it without the callback.
  void cancel() { _isDone = true; }
  // Gives whether it is done now.
  bool tick(int dt);

 private:
  int _timeout;
  int _elapsed = 0;
  bool _isDone = true;
  Callback<void(BattleTimer&)> _callback;
};

// Ticks timers together, in the order of adding. One that is done leaves.
class BattleTimerScheduler {
 public:
  // Restarts the timer, unless it is held already.
  void addTimer(BattleTimer& timer);
  void removeTimer(BattleTimer& timer);
  void update(int dt);
  bool empty() const { return _timers.empty(); }

 private:
  std::vector<BattleTimer*> _timers;  // null where one has left during an update
  bool _isUpdating = false;
};
