#pragma once

#include <deque>

#include "foundation/Value.h"
#include "qel/rules/miniGame/DeepSeaCourse.h"

// One dive in the deep-sea game, in numbers only. The diver sinks ever faster, a stroke lets them rise, and the reefs
// come from the right.
class DeepSeaDive {
 public:
  struct Reef : DeepSeaCourse::Reef {
    int64_t number;
    bool isPassed = false;
  };
  struct News {
    bool hasPassedReef = false, hasTakenPearl = false;
  };

  explicit DeepSeaDive(uint64_t seed) : _course(seed) {}

  // Lets the diver rise. The first stroke begins the dive.
  void stroke();
  // Lets time pass, and returns what has happened. Reefs are made as far as `sight` to the right.
  News advance(float seconds, float sight);

  bool hasBegun() const { return _hasBegun; }
  bool isOver() const { return _isOver; }
  float getDiverY() const { return _diverY; }
  float getRise() const { return _rise; }
  // Returns how far the diver has come. A reef is drawn at its `x` minus this distance.
  float getDistance() const { return _distance; }
  const std::deque<Reef>& getReefs() const { return _reefs; }

  int64_t getScore() const { return DeepSeaCourse::getScore(_reefsPassed, _pearls); }
  Value getResult() const { return Value::map({{"reefs", _reefsPassed}, {"pearls", _pearls}}); }

 private:
  void sink(float seconds);
  void meet(Reef& reef, News& news);

  DeepSeaCourse _course;
  std::deque<Reef> _reefs;
  float _diverY = 360, _rise = 0, _distance = 0;
  int64_t _reefsMade = 0, _reefsPassed = 0, _pearls = 0;
  bool _hasBegun = false, _isOver = false;
};
