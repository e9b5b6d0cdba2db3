/*
 * Builds engine actions from the flight paths in the tables. A path's groups run one after
 * another, as do the single actions within a group. Times change from milliseconds to seconds, and
 * points from shares of the window to positions. A part that yields no action is left out, and
 * null comes back only if nothing remains.
 */
#include "qel/gameplay/events/miniGame/model/plane/PlaneAction.h"

#include <algorithm>

#include "engine/stage/Stage.h"

namespace PlaneAction {
namespace {

// Returns the flight time. For bullets the path gives the time for the whole width of the window. They are equally fast
// wherever they start, and so take less time for a shorter way.
float scaleForBullets(float seconds, const Flyer& flyer) {
  // In a window 1000 wide, a bullet at x = 250 with a time of 2 s flies 1.5 s if it is the
  // player's, which has the way to the right ahead, and 0.5 s if it is an enemy's. The lower limit
  // of 0 keeps the time from turning negative when the bullet starts outside the window.
  const float share = flyer.owner->getPosition().x / Stage::getWindowSize().width;
  if (flyer.type == PlaneMemberType::kPlayerButtle) return seconds * std::max(0.f, 1 - share);
  return flyer.type == PlaneMemberType::kEnemyButtle ? seconds * std::max(0.f, share) : seconds;
}

Ref<Action> makeMove(float seconds, const Value& point, const Flyer& flyer) {
  // Two numbers are a place in the window. A single number picks an edge, 0 for the left and any
  // other for the right, and the flyer keeps the height it has when the action is built.
  if (point.size() == 2) return act::moveTo(seconds, getTargetPos(point));
  if (point.size() != 1) return nullptr;
  const float edge = point[0].asNumber() == 0 ? 0 : Stage::getWindowSize().width;
  return act::moveTo(seconds, {edge, flyer.owner->getPosition().y});
}

Ref<Action> withEase(const Ref<Action>& action, std::string_view ease, float rate) {
  if (ease == "EaseIn") return act::easeIn(action, rate);
  if (ease == "EaseOut") return act::easeOut(action, rate);
  if (ease == "EaseInOut") return act::easeInOut(action, rate);
  if (ease == "EaseSineIn") return act::easeSineIn(action);
  if (ease == "EaseSineOut") return act::easeSineOut(action);
  if (ease == "EaseSineInOut") return act::easeSineInOut(action);
  if (ease == "EaseExponentialIn") return act::easeExponentialIn(action);
  if (ease == "EaseExponentialOut") return act::easeExponentialOut(action);
  if (ease == "EaseExponentialInOut") return act::easeExponentialInOut(action);
  // A name that is not listed leaves the action as it is.
  return action;
}

}  // namespace

Vec2 getTargetPos(const Value& point) {
  const Size window = Stage::getWindowSize();
  return {window.width * static_cast<float>(point[0].asNumber()),
          window.height * static_cast<float>(point[1].asNumber())};
}

Ref<Action> getSinglePlaneAction(const Value& single, const Flyer& flyer, Callback<void()> onEnd) {
  const Value& factor = single["factor"];
  // A path without a time gets 600 ms, that is 0.6 s.
  auto seconds = static_cast<float>(factor["time"].asNumber(600) / 1000);
  Ref<Action> action;
  if (single["type"].text() == PlaneActionType::kMove) {
    seconds = scaleForBullets(seconds, flyer);
    action = makeMove(seconds, factor["point1"], flyer);
  } else if (single["type"].text() == PlaneActionType::kBezier) {
    action = act::bezierTo(seconds, getTargetPos(factor["point1"]), getTargetPos(factor["point2"]),
                           getTargetPos(factor["point3"]));
  }
  // Null here means an unknown type, or a move whose point has neither one nor two numbers.
  if (!action) return nullptr;
  // The flight time, already scaled for bullets, is also the rate of the first three eases; the
  // sine and exponential ones take no rate.
  return act::sequence({withEase(action, single["accelerateType"].text(), seconds), act::call(std::move(onEnd))});
}

Ref<Action> getCompositePlaneAction(const Value& path, const Flyer& flyer, Callback<void()> onEnd) {
  act::List groups;
  for (const Value& group : path.items()) {
    act::List singles;
    for (const Value& single : group.items())
      if (Ref<Action> action = getSinglePlaneAction(single, flyer)) singles.push_back(action);
    // An empty group is skipped, so that no sequence is made from nothing.
    if (!singles.empty()) groups.push_back(act::sequence(std::move(singles)));
  }
  // `onEnd` is not called in this case, so the caller must end the flight itself, as
  // `PlaneBulletFactory::fire` does.
  if (groups.empty()) return nullptr;
  if (onEnd) groups.push_back(act::call(std::move(onEnd)));
  return act::sequence(std::move(groups));
}

}  // namespace PlaneAction
