#pragma once

#include <cstdint>
#include <optional>

class Text;

// The battle's own time, as its records tell it, and the seconds that the player sees on the clock.
class BattleClock {
 public:
  // Sets the fight's limit in seconds; 0 for none.
  void setLimit(double seconds) { _limit = seconds; }
  // Called when the records tell the time. Between two records, the clock runs by itself. `framesMs` is how long all
  // frames so far last.
  void sync(int64_t logicTime, bool isPaused, int64_t framesMs);
  void advance(double seconds, int64_t framesMs);
  // Returns the battle's time in ms.
  int64_t getLogicTime() const { return static_cast<int64_t>(_logicTime); }

  // Lets the clock count down from these seconds. The fight's own limit stays the same.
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
