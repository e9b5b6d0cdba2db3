#pragma once

#include <cstdint>
#include <vector>

#include "foundation/Callback.h"

// A countdown in ms of battle time. `restart` starts it. At its timeout it calls the callback, which may restart it.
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
  // Stops the timer without calling the callback.
  void cancel() { _isDone = true; }
  // Advances the timer by `dt` ms. Returns true if it isn't running any more.
  bool tick(int dt);

 private:
  int _timeout;
  int _elapsed = 0;
  bool _isDone = true;
  Callback<void(BattleTimer&)> _callback;
};

// Advances several timers together, in the order in which they were added. A timer that has ended is removed.
class BattleTimerScheduler {
 public:
  // Adds and restarts the timer. Does nothing if the timer was added before and hasn't been removed since.
  void addTimer(BattleTimer& timer);
  void removeTimer(BattleTimer& timer);
  void update(int dt);
  bool empty() const { return _timers.empty(); }

 private:
  std::vector<BattleTimer*> _timers;  // null where a timer was removed during an update
  bool _isUpdating = false;
};
