#pragma once

#include <cstdint>

// The battle's own random numbers: the same seed gives the same sequence on every machine.
class BattleRandom {
 public:
  explicit BattleRandom(uint64_t seed = 0) { setSeed(seed); }
  void setSeed(uint64_t seed) { _state = seed * 0x9e3779b97f4a7c15ull + 0x632be59bd9b4e019ull; }

  // A real number from 0 up to, but without, 1.
  double random() { return static_cast<double>(next() >> 11) * (1.0 / 9007199254740992.0); }
  // A whole number from 1 to n.
  int random(int n) { return 1 + static_cast<int>(((next() >> 32) * static_cast<uint64_t>(n)) >> 32); }
  // A whole number from n to m.
  int random(int n, int m) { return n - 1 + random(m - n + 1); }

  template <class Self, class Visitor>
  static void visitState(Self& self, Visitor&& visit) {
    visit("random", self._state);
  }

 private:
  uint64_t next() {
    uint64_t z = (_state += 0x9e3779b97f4a7c15ull);
    z = (z ^ (z >> 30)) * 0xbf58476d1ce4e5b9ull;
    z = (z ^ (z >> 27)) * 0x94d049bb133111ebull;
    return z ^ (z >> 31);
  }

  uint64_t _state;
};
