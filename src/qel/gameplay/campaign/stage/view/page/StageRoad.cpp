/*
 * Lays step pictures between two points, along a curve or a straight line, and lights them from
 * the start by share.
 */
#include "qel/gameplay/campaign/stage/view/page/StageRoad.h"

#include <cmath>

#include "engine/nodes/Actions.h"

namespace {

constexpr float kBend = 0.6f;  // the same as in tools/draw-maps
constexpr float kStepLength = 21, kRoomForPoints = 50;

Vec2 findPlaceOnCurve(Vec2 from, Vec2 to, float t) {
  // A cubic curve whose handles are level with its ends, so the road leaves and arrives
  // horizontally. Halfway from (0, 0) to (100, 40) it is at (50, 20).
  const float reach = (to.x - from.x) * kBend, u = 1 - t;
  return {u * u * u * from.x + 3 * u * u * t * (from.x + reach) + 3 * u * t * t * (to.x - reach) + t * t * t * to.x,
          from.y + (to.y - from.y) * t * t * (3 - 2 * t)};
}

float distanceOf(Vec2 a, Vec2 b) { return std::hypot(a.x - b.x, a.y - b.y); }

}  // namespace

StageRoad::StageRoad(Vec2 from, Vec2 to, Course course) {
  constexpr int kSamples = 200;
  Vec2 last = from;
  for (int i = 0; i <= kSamples; ++i) {
    const float t = static_cast<float>(i) / kSamples;
    const Vec2 place = course == Course::kWinding ? findPlaceOnCurve(from, to, t) : from + (to - from) * t;
    if (distanceOf(place, last) < kStepLength) continue;
    // This moves on even where no step is laid, which keeps the spacing even. A straight road of
    // 220 has places every 22, and the five from 66 to 154 are far enough from both ends.
    last = place;
    if (std::min(distanceOf(place, from), distanceOf(place, to)) < kRoomForPoints) continue;
    const auto step = make<Image>();
    step->setPosition(std::round(place.x), std::round(place.y));
    addChild(step);
    _steps.push_back(step.get());
  }
  setWalked(0);
}

void StageRoad::setWalked(float share) {
  for (size_t i = 0; i < _steps.size(); ++i) {
    // With 5 steps, a share of 0.5 lights three.
    const bool isWalked = static_cast<float>(i) < share * static_cast<float>(_steps.size());
    const std::string_view picture = isWalked ? "asset/ui/stage/step_lit.svg" : "asset/ui/stage/step.svg";
    // The tween calls this over and over, so unchanged pictures are left alone.
    if (_steps[i]->getPictureName() != picture) _steps[i]->setPicture(picture);
  }
}

void StageRoad::walk(float delaySeconds, float seconds) {
  setWalked(0);
  runAction(act::sequence({act::delay(delaySeconds), act::tween(seconds, [](Node& road, float share) {
                             static_cast<StageRoad&>(road).setWalked(share);
                           })}));
}
