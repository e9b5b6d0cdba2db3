#pragma once

#include "foundation/Random.h"

// The reefs of one dive in the deep-sea game, made from its seed. Positions are those on the screen when the dive
// begins, in points.
class DeepSeaCourse {
 public:
  static constexpr float kDiverX = 300, kSeaBed = 70, kSurface = 620;
  // The speed at which the reefs come closer, in points a second.
  static constexpr float kSpeed = 240;
  static constexpr float kFirstReefX = 1200, kReefDistance = 380, kReefWidth = 90;
  static constexpr int kReefsPerPearl = 3, kPearlPoints = 2;

  struct Reef {
    float x, gapMiddle, gap;
    bool hasPearl;
  };

  explicit DeepSeaCourse(uint64_t seed) : _random(seed) {}

  Reef makeNextReef();

  // Returns how many reefs a diver can have reached after that time.
  static int64_t countReefsWithin(double seconds);
  static int64_t getScore(int64_t reefs, int64_t pearls) { return reefs + pearls * kPearlPoints; }

 private:
  Random _random;
  int _made = 0;
  float _lastMiddle = (kSeaBed + kSurface) / 2;
};
