#include "qel/battle/view/hud/BattleClock.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/nodes/Text.h"
#include "foundation/Format.h"

void BattleClock::sync(int64_t logicTime, bool isPaused, int64_t framesMs) {
  _logicTime = static_cast<double>(logicTime);
  _aheadOfFramesMs = logicTime - framesMs;
  _isPaused = isPaused;
}

void BattleClock::advance(double seconds, int64_t framesMs) {
  if (_isPaused) return;
  constexpr double kFrameMs = 50;
  const auto fought = static_cast<double>(_aheadOfFramesMs + framesMs);
  _logicTime = std::clamp(_logicTime + seconds * 1000, fought, fought + kFrameMs);
}

double BattleClock::getCountDown() const { return _held.value_or(std::max(0.0, _limit - _logicTime / 1000)); }

void BattleClock::resumeCountDown() {
  if (const std::optional<double> held = std::exchange(_held, {}); held && _limit > 0) resetCountDown(*held);
}

void BattleClock::resetCountDown(double seconds) {
  _limit = _logicTime / 1000 + seconds;
  if (_held) _held = seconds;
}

void BattleClock::showOn(Text& text) const {
  const int left = static_cast<int>(std::ceil(getCountDown()));
  const std::string time = _limit > 0 ? StringFormat("{}:{}{}", left / 60, left % 60 / 10, left % 10) : "";
  if (text.getString() != time) text.setString(time);
}
