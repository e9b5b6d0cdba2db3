#pragma once

#include "foundation/Random.h"

// The reefs of one dive, which follow from its seed. Places are those of the screen before anything has moved.
class DeepSeaCourse {
 public:
  static constexpr float kDiverX = 300, kSeaBed = 70, kSurface = 620;
  // Points a second.
  static constexpr float kSpeed = 240;
  static constexpr float kFirstReefX = 1200, kReefDistance = 380, kReefWidth = 90;
  static constexpr int kReefsPerPearl = 3, kPearlPoints = 2;

  struct Reef {
    float x, gapMiddle, gap;
    bool hasPearl;
  };

  explicit DeepSeaCourse(uint64_t seed) : _random(seed) {}

  Reef makeNextReef();

  // How many reefs a diver can have reached by then.
  static int64_t countReefsWithin(double seconds);
  static int64_t getScore(int64_t reefs, int64_t pearls) { return reefs + pearls * kPearlPoints; }

 private:
  Random _random;
  int _made = 0;
  float _lastMiddle = (kSeaBed + kSurface) / 2;
};
