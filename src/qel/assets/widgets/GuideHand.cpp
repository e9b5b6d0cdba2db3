#include "qel/assets/widgets/GuideHand.h"

#include "engine/stage/Stage.h"

void GuideHand::pointAt(Node& hand, Vec2 point) {
  constexpr float kReach = 110;
  const bool isLow = point.y < kReach;
  const float side = point.x > Stage::getWindowSize().width - kReach ? -1 : 1;
  const Vec2 tip = isLow ? Vec2{-kFingertip.y, kFingertip.x} : kFingertip;
  hand.setScale(side, 1);
  hand.setRotation(isLow ? -90 * side : 0);
  hand.setPosition(point - Vec2{tip.x * side, tip.y});
}
