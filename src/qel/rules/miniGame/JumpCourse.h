#pragma once

#include <vector>

#include "foundation/Random.h"
#include "foundation/Value.h"

// One run of the jump game. Its pillars are made from the seed, and its score follows from the lengths of the jumps.
// The game plays it, and the server repeats the jumps.
class JumpCourse {
 public:
  static constexpr int kShortestJump = 100, kLongestJump = 600, kMiddleWidth = 24;
  // In a run's first jumps, the player sees where the hero will land, and one miss is forgiven.
  static constexpr size_t kGuidedJumps = 3;
  static constexpr double kFullChargeSeconds = 1.2, kFlightSeconds = 0.5;

  struct Pillar {
    // `x` is the middle of the pillar.
    int x, width;
    // The reward that lies on the pillar, or `Value()`.
    Value item;
  };
  struct Landing {
    bool isMiss = false, isMiddle = false;
    // True for a miss that the run forgives, for which `isMiss` stays false. The hero returns to where they jumped
    // from.
    bool isSlip = false;
    // 0 if the hero lands on the same pillar again.
    int points = 0;
    Value item;
  };

  // `items` are the rewards from which those on the pillars are drawn.
  JumpCourse(uint64_t seed, Value items);

  Pillar getPillar(size_t index);
  Landing jump(int length);

  int getHeroX() const { return _heroX; }
  size_t getPillarIndex() const { return _index; }
  int64_t getScore() const { return _score; }
  bool isOver() const { return _isOver; }

  static int getLength(double heldSeconds);
  // Returns how long a jump of that length takes, with holding the button and flying.
  static double getSeconds(int length);

 private:
  Landing landOn(size_t index);

  Random _random;
  Value _items;
  std::vector<Pillar> _pillars;
  size_t _index = 0, _jumps = 0;
  int _heroX = 0, _middlesInARow = 0;
  int64_t _score = 0;
  bool _hasSlipped = false, _isOver = false;
};
