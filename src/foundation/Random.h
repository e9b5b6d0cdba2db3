#pragma once

#include <cstdint>

// A generator whose sequence follows from its seed alone, the same on every machine. Small enough to
// copy, compare and keep.
class Random {
 public:
  // Starts somewhere else each time.
  Random();
  explicit Random(uint64_t seed);

  // From 0 up to, but not including, 1.
  double random();
  // A whole number from 1 to n.
  int64_t random(int64_t n) { return random(1, n); }
  // A whole number between the bounds, both included.
  int64_t random(int64_t from, int64_t to);

  // All that steers what comes next.
  uint64_t getState() const { return _state; }

  // For everything outside battles.
  static Random& shared();

 private:
  uint64_t next();

  uint64_t _state;
};
