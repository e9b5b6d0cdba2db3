#pragma once

#include <cstdint>

// A generator of random numbers. The same seed gives the same numbers on every machine. Small enough to copy, compare
// and save.
class Random {
 public:
  // Starts with a random seed.
  Random();
  explicit Random(uint64_t seed);

  // Returns a fraction from 0 up to, but not including, 1.
  double random();
  // Returns a whole number from 1 to `n`.
  int64_t random(int64_t n) { return random(1, n); }
  // Returns a whole number from `from` to `to`, both included. `from` if `to` is lower.
  int64_t random(int64_t from, int64_t to);

  // Returns all that the next numbers depend on.
  uint64_t getState() const { return _state; }

  // The generator for all that needs no seed of its own. The battle simulation has its own, and must not use this one.
  static Random& shared();

 private:
  uint64_t next();

  uint64_t _state;
};
