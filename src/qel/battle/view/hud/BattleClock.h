#pragma once

#include <cstdint>
#include <optional>

class Text;

// The battle's own time as its records tell it, and the seconds that the player still sees on the clock.
class BattleClock {
 public:
  // In seconds; 0 for a fight without a limit.
  void setLimit(double seconds) { _limit = seconds; }
  // `framesMs`: how long all frames so far last. Between two of them the clock runs by itself.
  void sync(int64_t logicTime, bool isPaused, int64_t framesMs);
  void advance(double seconds, int64_t framesMs);
  // In ms.
  int64_t getLogicTime() const { return static_cast<int64_t>(_logicTime); }

  // What is shown from now on; the fight's own limit stays.
  void resetCountDown(double seconds);
  void pauseCountDown() { _held = getCountDown(); }
  void resumeCountDown();
  double getCountDown() const;
  void showOn(Text& text) const;

 private:
  double _limit = 0, _logicTime = 0;
  int64_t _aheadOfFramesMs = 0;
  bool _isPaused = true;
  std::optional<double> _held;
};
