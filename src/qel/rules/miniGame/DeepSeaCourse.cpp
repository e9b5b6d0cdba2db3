/*
 * Makes a dive's reefs one after the other from its seed, each gap shifted from the one before,
 * and works out how many reefs a given time allows.
 */
#include "qel/rules/miniGame/DeepSeaCourse.h"

#include <algorithm>

DeepSeaCourse::Reef DeepSeaCourse::makeNextReef() {
  constexpr float kWidestGap = 240, kNarrowestGap = 170, kNarrowingReefs = 30, kLeastReef = 30;
  constexpr int kLargestShift = 160;
  const auto index = static_cast<float>(_made++);
  // The gap shrinks evenly from 240 to 170: it is 205 at index 15 and stays at 170 from index 30
  // on.
  const float gap = kWidestGap - (kWidestGap - kNarrowestGap) * std::min(1.f, index / kNarrowingReefs);
  const auto shift = static_cast<float>(_random.random(-kLargestShift, kLargestShift));
  // The clamp leaves at least kLeastReef of rock above and below the gap.
  _lastMiddle = std::clamp(_lastMiddle + shift, kSeaBed + kLeastReef + gap / 2, kSurface - kLeastReef - gap / 2);
  return {kFirstReefX + index * kReefDistance, _lastMiddle, gap, _made % kReefsPerPearl == 0};
}

int64_t DeepSeaCourse::countReefsWithin(double seconds) {
  // The first reef is reached after 3.75 seconds, as 300 + 3.75 * 240 = 1200, and counts from that
  // moment.
  const double beyondFirst = kDiverX + seconds * kSpeed - kFirstReefX;
  return beyondFirst < 0 ? 0 : static_cast<int64_t>(beyondFirst / kReefDistance) + 1;
}
