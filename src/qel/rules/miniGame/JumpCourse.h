#pragma once

#include <vector>

#include "foundation/Random.h"
#include "foundation/Value.h"

// One run of the jump game: its pillars follow from the seed, its score from the lengths jumped. The game plays it, and
// the server jumps it again.
class JumpCourse {
 public:
  static constexpr int kShortestJump = 100, kLongestJump = 600, kMiddleWidth = 24;
  // They show where they will land, and one of them may miss.
  static constexpr size_t kGuidedJumps = 3;
  static constexpr double kFullChargeSeconds = 1.2, kFlightSeconds = 0.5;

  struct Pillar {
    // Of its middle.
    int x, width;
    // A reward, or nothing.
    Value item;
  };
  struct Landing {
    bool isMiss = false, isMiddle = false;
    // A miss from which he comes back to his place.
    bool isSlip = false;
    // None on the pillar on which he stood.
    int points = 0;
    Value item;
  };

  // The pillars' items are drawn from the list.
  JumpCourse(uint64_t seed, Value items);

  Pillar getPillar(size_t index);
  Landing jump(int length);

  int getHeroX() const { return _heroX; }
  size_t getPillarIndex() const { return _index; }
  int64_t getScore() const { return _score; }
  bool isOver() const { return _isOver; }

  static int getLength(double heldSeconds);
  // Holding and flying.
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
