/*
 * Plays a run of jumps so that the same seed, items and lengths give the same result. jump moves
 * the hero and searches the pillars from the current one on, which getPillar makes when they are
 * first needed. A hit on a new pillar goes to landOn, which moves the run forward and awards the
 * points.
 */
#include "qel/rules/miniGame/JumpCourse.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "foundation/Lots.h"

namespace {

constexpr int kWidestPillar = 150, kNarrowestPillar = 60, kNarrowingPillars = 30;
constexpr int kNearestPillar = 180, kFarthestPillar = 520;
constexpr int kPillarsPerItem = 5, kMostLandingPoints = 10;
constexpr double kJumpRange = JumpCourse::kLongestJump - JumpCourse::kShortestJump;

}  // namespace

JumpCourse::JumpCourse(uint64_t seed, Value items)
    : _random(seed), _items(std::move(items)), _pillars{{0, kWidestPillar, {}}} {}

JumpCourse::Pillar JumpCourse::getPillar(size_t index) {
  // Pillars are made strictly in order and kept, so looking further ahead doesn't change what the
  // seed yields for any of them.
  while (_pillars.size() <= index) {
    const auto number = static_cast<int>(_pillars.size());
    // Pillar 10 is narrower by 90 * 10 / 30 = 30, which makes it 120 wide.
    const int narrowing = (kWidestPillar - kNarrowestPillar) * std::min(number, kNarrowingPillars) / kNarrowingPillars;
    const int x = _pillars.back().x + static_cast<int>(_random.random(kNearestPillar, kFarthestPillar));
    const bool hasItem = number % kPillarsPerItem == 0 && !_items.empty();
    _pillars.push_back({x, kWidestPillar - narrowing, hasItem ? Lots::pick(_items.items(), _random) : Value()});
  }
  return _pillars[index];
}

JumpCourse::Landing JumpCourse::jump(int length) {
  ++_jumps;
  _heroX += length;
  for (size_t index = _index;; ++index) {
    const Pillar pillar = getPillar(index);
    // Doubling the distance avoids halving the width in integers. A short jump that ends on the
    // same pillar earns nothing and leaves the row of middles as it was.
    if (2 * std::abs(_heroX - pillar.x) <= pillar.width) return index == _index ? Landing{} : landOn(index);
    // Pillars are at least 180 apart and at most 150 wide, so none after this one can reach back
    // to the hero.
    if (pillar.x > _heroX) break;
  }
  // The exchange uses up the one forgiven miss while testing for it, and runs only during the
  // guided jumps.
  if (_jumps <= kGuidedJumps && !std::exchange(_hasSlipped, true)) {
    _heroX -= length;
    _middlesInARow = 0;
    return {.isSlip = true};
  }
  _isOver = true;
  return {.isMiss = true};
}

JumpCourse::Landing JumpCourse::landOn(size_t index) {
  _index = index;
  const bool isMiddle = 2 * std::abs(_heroX - _pillars[index].x) <= kMiddleWidth;
  _middlesInARow = isMiddle ? _middlesInARow + 1 : 0;
  // Landing off the middle gives 1 point; middles in a row give 2, 4, 6, 8 and then 10 each.
  const int points = std::clamp(2 * _middlesInARow, 1, kMostLandingPoints);
  _score += points;
  return {.isMiddle = isMiddle, .points = points, .item = _pillars[index].item};
}

int JumpCourse::getLength(double heldSeconds) {
  // Holding for 0.6 of the 1.2 seconds gives half the range: 100 + 250 = 350.
  return kShortestJump + static_cast<int>(kJumpRange * std::clamp(heldSeconds / kFullChargeSeconds, 0.0, 1.0));
}

double JumpCourse::getSeconds(int length) {
  // Reverses getLength and adds the flight: a length of 350 takes 0.6 + 0.5 = 1.1 seconds.
  return kFullChargeSeconds * (length - kShortestJump) / kJumpRange + kFlightSeconds;
}
