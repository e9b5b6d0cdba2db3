#pragma once

#include <cstdint>

class Store;

// The server's time: the device's and a shift, which is kept in the store. It only goes forward: when the device's
// clock is set back, it runs on from where it was. What it is ahead then, if less than a day, it loses by a minute an
// hour; otherwise it stays as far ahead.
class WorldClock {
 public:
  int64_t nowMs() const;

  void load(Store& store);
  // These change the store; the second at most once a second.
  void shift(Store& store, int64_t seconds);
  void keep(Store& store);

 private:
  void write(Store& store);

  int64_t _shiftMs = 0, _keptMs = 0;
  // The last time that it showed, and the steady clock at that moment.
  mutable int64_t _latestMs = 0, _steadyMs = 0;
};
