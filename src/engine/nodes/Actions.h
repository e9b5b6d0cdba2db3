#pragma once

#include <vector>

#include "engine/Geometry.h"
#include "foundation/Callback.h"

class Node;

// A change of a node over time. Made by the functions below, run by `node->runAction(...)`:
//
//   node->runAction(act::sequence({act::moveBy(0.2f, {0, 20}), act::delay(1), act::removeSelf()}));
class Action : public Object {
 public:
  // Gives the action back, so that it can be tagged where it is made.
  Ref<Action> tagWith(int tag) {
    _tag = tag;
    return Ref<Action>(this);
  }
  int getTag() const { return _tag; }
  // 0 for those that end at once, infinite for those that never do.
  virtual float getDuration() const { return 0; }
  // A fresh one that does the same.
  virtual Ref<Action> clone() const = 0;

  // For the node and for groups. An action can be begun again once it ended.
  void begin(Node& target);
  // Uses up `seconds` and gives true at its end, with what is left over in `seconds`.
  virtual bool advance(Node& target, float& seconds) = 0;
  // It never calls back again, even when it is stopped by its own callback.
  virtual void stop() { _stopped = true; }
  bool isStopped() const { return _stopped; }

 protected:
  // Takes from the node what the action needs.
  virtual void start(Node&) {}

  float _elapsed = 0;

 private:
  friend class Node;
  friend class StageLoop;
  int _tag = -1;
  bool _stopped = false, _running = false;
  unsigned _bornInWalk = 0;
};

// Runs from 0 to 1 over its duration. A duration of 0 sets the end value on the first frame.
class IntervalAction : public Action {
 public:
  explicit IntervalAction(float duration) : _duration(duration) {}
  bool advance(Node& target, float& seconds) override;
  float getDuration() const override { return _duration; }
  virtual void update(Node& target, float progress) = 0;

 private:
  float _duration;
};

namespace act {

using List = std::vector<Ref<Action>>;

Ref<Action> moveTo(float duration, Vec2 position);
// Relative: two at once add up.
Ref<Action> moveBy(float duration, Vec2 offset);
Ref<Action> scaleTo(float duration, float factor);
Ref<Action> scaleTo(float duration, float x, float y);
Ref<Action> rotateTo(float duration, float degrees);
Ref<Action> rotateBy(float duration, float degrees);
Ref<Action> fadeTo(float duration, float opacity);
Ref<Action> fadeIn(float duration);
Ref<Action> fadeOut(float duration);
Ref<Action> tintTo(float duration, Color color);
Ref<Action> bezierTo(float duration, Vec2 control1, Vec2 control2, Vec2 end);
Ref<Action> jumpBy(float duration, Vec2 offset, float height, int hops);
Ref<Action> delay(float duration);
// Calls with the progress from 0 to 1.
Ref<Action> tween(float duration, Callback<void(Node&, float)> update);

Ref<Action> call(Callback<void()> function);
Ref<Action> callWithNode(Callback<void(Node*)> function);
Ref<Action> show();
Ref<Action> hide();
Ref<Action> place(Vec2 position);
Ref<Action> removeSelf();

// An empty list throws "No sub-actions".
Ref<Action> sequence(List actions);
Ref<Action> spawn(List actions);
Ref<Action> repeat(const Ref<Action>& action, int times);
Ref<Action> repeatForever(const Ref<Action>& action);

// Easings of an interval action.
Ref<Action> easeIn(const Ref<Action>& action, float rate);
Ref<Action> easeOut(const Ref<Action>& action, float rate);
Ref<Action> easeInOut(const Ref<Action>& action, float rate);
Ref<Action> easeSineIn(const Ref<Action>& action);
Ref<Action> easeSineOut(const Ref<Action>& action);
Ref<Action> easeSineInOut(const Ref<Action>& action);
Ref<Action> easeExponentialIn(const Ref<Action>& action);
Ref<Action> easeExponentialOut(const Ref<Action>& action);
Ref<Action> easeExponentialInOut(const Ref<Action>& action);
Ref<Action> easeBackIn(const Ref<Action>& action);
Ref<Action> easeBackOut(const Ref<Action>& action);
Ref<Action> easeElasticOut(const Ref<Action>& action);

}  // namespace act
