/*
 * Simulates a dive: advance makes reefs ahead, cuts the time into short steps, and in each step
 * moves the diver with sink before testing the reefs with meet. Time has no effect before the
 * first stroke or after the end.
 */
#include "qel/gameplay/events/miniGame/model/DeepSeaDive.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace {

constexpr float kSinking = 1400, kStroke = 460;
// Half the size of the box that touches reefs, somewhat smaller than the diver's picture, and the distance at which a
// pearl is taken.
constexpr float kDiverHalfWidth = 26, kDiverHalfHeight = 15, kPearlReach = 46;

}  // namespace

void DeepSeaDive::stroke() {
  _hasBegun = true;
  _rise = kStroke;
}

DeepSeaDive::News DeepSeaDive::advance(float seconds, float sight) {
  constexpr float kLongestStep = 0.02f;
  while (_reefs.empty() || _reefs.back().x - _distance < sight)
    _reefs.push_back({_course.makeNextReef(), _reefsMade++});
  if (_reefs.front().x - _distance < -2 * DeepSeaCourse::kReefWidth) _reefs.pop_front();
  News news;
  // A frame of 0.05 s runs as steps of 0.02, 0.02 and 0.01, so reefs and pearls are also tested
  // between frames.
  for (; seconds > 0 && _hasBegun && !_isOver; seconds -= kLongestStep) {
    sink(std::min(seconds, kLongestStep));
    for (Reef& reef : _reefs) meet(reef, news);
  }
  return news;
}

void DeepSeaDive::sink(float seconds) {
  _distance += DeepSeaCourse::kSpeed * seconds;
  // Half the loss of speed is taken off, which is exact for a steady pull. A rise of 460 over 0.02
  // s lifts the diver by (460 - 14) * 0.02 = 8.92 and falls to 432.
  _diverY += (_rise - kSinking * seconds / 2) * seconds;
  _rise -= kSinking * seconds;
  if (_diverY > DeepSeaCourse::kSurface) {
    _diverY = DeepSeaCourse::kSurface;
    _rise = 0;
  }
  // This assigns _isOver outright, while meet only sets it to true, so sink must come first in a
  // step or it would wipe out a collision.
  _isOver = _diverY - kDiverHalfHeight <= DeepSeaCourse::kSeaBed;
}

void DeepSeaDive::meet(Reef& reef, News& news) {
  constexpr float kTouching = DeepSeaCourse::kReefWidth / 2 + kDiverHalfWidth;
  const float ahead = reef.x - _distance - DeepSeaCourse::kDiverX, above = _diverY - reef.gapMiddle;
  if (std::abs(ahead) < kTouching && std::abs(above) + kDiverHalfHeight > reef.gap / 2) _isOver = true;
  if (reef.hasPearl && std::hypot(ahead, above) < kPearlReach) {
    reef.hasPearl = false;
    ++_pearls;
    news.hasTakenPearl = true;
  }
  // The exchange marks the reef at once, so it is counted a single time although later steps meet
  // it again.
  if (ahead < -kTouching && !std::exchange(reef.isPassed, true)) {
    ++_reefsPassed;
    news.hasPassedReef = true;
  }
}
