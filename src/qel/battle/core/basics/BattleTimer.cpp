/*
 * Runs countdowns: the scheduler ticks its timers, and a timer calls its callback on reaching the
 * timeout.
 */
#include "qel/battle/core/basics/BattleTimer.h"

#include <algorithm>

bool BattleTimer::tick(int dt) {
  if (_isDone) return true;
  _elapsed += dt;
  if (_elapsed < _timeout) return false;
  // Set before the callback, so that a `restart` in there holds. The callback mustn't destroy the
  // timer, as `_isDone` is read afterwards.
  _isDone = true;
  _callback(*this);
  return _isDone;
}

void BattleTimerScheduler::addTimer(BattleTimer& timer) {
  if (std::find(_timers.begin(), _timers.end(), &timer) != _timers.end()) return;
  _timers.push_back(&timer);
  timer.restart();
}

void BattleTimerScheduler::removeTimer(BattleTimer& timer) {
  const auto place = std::find(_timers.begin(), _timers.end(), &timer);
  if (place == _timers.end()) return;
  // During an update only the slot is emptied, as erasing would shift the timers that the loop has
  // yet to reach.
  if (_isUpdating)
    *place = nullptr;
  else
    _timers.erase(place);
}

void BattleTimerScheduler::update(int dt) {
  _isUpdating = true;
  // Timers that callbacks add have their first tick in the next update.
  const size_t count = _timers.size();
  for (size_t i = 0; i < count; ++i) {
    BattleTimer* timer = _timers[i];
    if (timer && timer->tick(dt) && _timers[i] == timer) _timers[i] = nullptr;
  }
  _isUpdating = false;
  std::erase(_timers, nullptr);
}
