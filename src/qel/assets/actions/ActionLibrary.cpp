/*
 * Builds the motions that screens run on their nodes, mostly as sequences of basic actions. Some
 * functions change the node or read its state as soon as the action is made, others only when it
 * runs, so an action should be made right before its use. Motions that swell a node are wrapped in
 * `Pulse`, which lets a new one end the old one and restores scale and colour.
 */
#include "qel/assets/actions/ActionLibrary.h"

#include "engine/nodes/RichText.h"
#include "engine/stage/Stage.h"

namespace {

// Moves one value of a node from what it is at the start to a fixed end.
template <float (*Get)(const Node&), void (*Set)(Node&, float)>
class DriveTo : public IntervalAction {
 public:
  DriveTo(float duration, float end) : IntervalAction(duration), _end(end) {}
  void start(Node& target) override { _way = _end - Get(target); }
  // Counts back from the end, so that progress 1 gives exactly `_end` without a rounding error.
  // From 1 to 0.2, `_way` is -0.8, and half way the value is 0.2 + 0.4 = 0.6.
  void update(Node& target, float progress) override { Set(target, _end - _way * (1 - progress)); }
  // `_way` isn't copied, since `start` computes it anew for the node that the copy runs on.
  Ref<Action> clone() const override { return make<DriveTo>(getDuration(), _end); }

 private:
  float _end, _way = 0;
};

// Ends with a tap anywhere. A tap counts from the time when the action is made, even before it begins.
class WaitForTap : public IntervalAction {
 public:
  explicit WaitForTap(float mostSeconds)
      : IntervalAction(mostSeconds), _observer(Stage::addTouchObserver([this](TouchEventType type, Vec2) {
          // Once set, the flag stays set, whatever touches follow.
          _isTapped |= type == TouchEventType::kBegan;
        })) {}
  // The observer holds a pointer to this action, so it must not outlive it.
  ~WaitForTap() override { Stage::removeTouchObserver(_observer); }
  // Without a tap, the action ends by itself after `mostSeconds`.
  bool advance(Node& target, float& seconds) override { return _isTapped || IntervalAction::advance(target, seconds); }
  void update(Node&, float) override {}
  // The copy watches for taps itself, and a tap that this action has seen doesn't count for it.
  Ref<Action> clone() const override { return make<WaitForTap>(getDuration()); }

 private:
  bool _isTapped = false;
  int _observer;
};

float readBrightness(const Node& node) { return node.getBrightness(); }
void writeBrightness(Node& node, float value) { node.setBrightness(value); }
float readAlpha(const Node& node) { return node.getColorTransform().a; }
void writeAlpha(Node& node, float value) {
  // Reads all the factors first, so that only the alpha changes and the tint stays.
  Color factors = node.getColorTransform();
  factors.a = value;
  node.setColorTransform(factors);
}

// Popups are placed by their corner, but grow from their middle.
void anchorAtCentre(Node& node) {
  // A node whose anchor has been set elsewhere is left alone. For the others, the position goes on
  // meaning the corner, so the new anchor doesn't shift them on the screen.
  if (!(node.getAnchorPoint() == Vec2{})) return;
  node.setIgnoreAnchorForPosition(true);
  node.setAnchorPoint({0.5f, 0.5f});
}

// Both moves are relative and cancel each other out, so the node ends where it began. With fading,
// it vanishes on the way out and reappears on the way back.
Ref<Action> moveAndBack(float time, Vec2 way, bool isFading) {
  if (!isFading) return act::sequence({act::moveBy(time, way), act::moveBy(time, way * -1)});
  return act::sequence({act::spawn({act::moveBy(time, way), act::fadeOut(time)}),
                        act::spawn({act::moveBy(time, way * -1), act::fadeIn(time)})});
}

constexpr std::string_view kPulseKey = "pulse";

// A motion that starts and ends at the node's own size and colour. The node remembers the motion while it runs, so that
// the next one can end it.
class Pulse : public Action {
 public:
  Pulse(const Ref<Action>& motion, float scale, Color color) : _motion(motion), _scale(scale), _color(color) {}

  static void endRunningOne(Node& node) {
    // `running` keeps the pulse alive while `end` removes it from the node, which may hold the
    // last reference.
    Value running = node.getUserValue(kPulseKey);
    if (auto* pulse = running.asObject<Pulse>()) pulse->end(node);
  }

  bool advance(Node& target, float& seconds) override {
    // If another pulse has ended this one, the motion isn't advanced any more, so it can't disturb
    // the new one. Returning true lets a surrounding sequence go on.
    if (!_isOver && _motion->advance(target, seconds)) end(target);
    return _isOver;
  }
  void stop() override {
    Action::stop();
    _motion->stop();
  }
  // The motion is cloned too, since two pulses that shared one would also share its progress.
  Ref<Action> clone() const override { return make<Pulse>(_motion->clone(), _scale, _color); }
  float getDuration() const override { return _motion->getDuration(); }

 protected:
  void start(Node& target) override {
    // Lets the same pulse run again after it has ended.
    _isOver = false;
    _motion->begin(target);
    target.setUserValue(kPulseKey, Ref<Pulse>(this));
  }

 private:
  void end(Node& node) {
    _isOver = true;
    node.setScale(_scale);
    node.setColor(_color);
    node.setUserValue(kPulseKey, {});
  }

  Ref<Action> _motion;
  float _scale;
  Color _color;
  bool _isOver = false;
};

// Adds `growth` to the node's scale within `out` seconds, and takes it back within `back` seconds.
Ref<Action> pulse(Node* node, float growth, float out, float back) {
  // Must come before the scale is read. A second tap while the node is at 1.07 would otherwise
  // take 1.07 for its own size, and the node would grow with each tap.
  Pulse::endRunningOne(*node);
  float scale = node->getScaleX();
  return make<Pulse>(act::sequence({act::scaleTo(out, scale + growth), act::scaleTo(back, scale)}), scale,
                     node->getColor());
}

}  // namespace

Ref<Action> WaitForTapAction(float mostSeconds) { return make<WaitForTap>(mostSeconds); }

Ref<Action> DelayAction(Callback<void()> callback, float delay) {
  return act::sequence({act::delay(delay), act::call(std::move(callback))});
}

Ref<Action> TweenAction(float duration, float from, float to, Callback<void(Node&, float)> update) {
  // Like `DriveTo`, this ends exactly at `to`. From 10 to 30, a quarter of the way gives 30 - 20 *
  // 0.75 = 15.
  return act::tween(duration, [=](Node& node, float progress) { update(node, to - (to - from) * (1 - progress)); });
}

Ref<Action> BrightnessTo(float duration, float brightness) {
  return make<DriveTo<readBrightness, writeBrightness>>(duration, brightness);
}

Ref<Action> CascadeFadeTo(float duration, float alpha) { return make<DriveTo<readAlpha, writeAlpha>>(duration, alpha); }

// Takes `interval` seconds for each character. A node that is no `RichText` stays unchanged.
Ref<Action> TypeWriterAction(float interval, int count) {
  return act::tween(interval * static_cast<float>(count), [count](Node& node, float progress) {
    // Rounding may leave the progress just below the next character, so it gets a little more.
    if (auto* text = dynamic_cast<RichText*>(&node))
      text->setShownCharacters(static_cast<int>(progress * static_cast<float>(count) + 0.001f));
  });
}

Ref<Action> PopViewAction(const PopViewIn& animation, Callback<void()> callback) {
  // Runs when the action begins, not when it is made, so the popup keeps its look until then.
  auto begin = [animation](Node* node) {
    anchorAtCentre(*node);
    node->setOpacity(animation.fromAlpha);
    node->setScale(animation.fromScale);
  };
  // Grows a little beyond full size and settles back to 1. With the last half step, it takes 1.5
  // times `duration` until the callback.
  return act::sequence({act::callWithNode(begin),
                        act::spawn({act::fadeIn(animation.duration), act::scaleTo(animation.duration, 1.1f)}),
                        act::scaleTo(animation.duration * 0.5f, 1), act::call(std::move(callback))});
}

Ref<Action> PopViewCloseAction(float duration, Callback<void()> callback) {
  auto squash = [](Node* node) {
    anchorAtCentre(*node);
    node->setPosition(node->getPosition() + Vec2{0, 5});
    node->setScale(1, 0.7f);
  };
  return act::sequence({act::callWithNode(squash), act::delay(0.07f),
                        act::spawn({act::scaleTo(duration, 0), act::fadeOut(duration)}),
                        act::call(std::move(callback))});
}

Ref<Action> BottomMoveAction(Node* node, float y, Callback<void()> callback) {
  // Starts 58 below `y`, rises by 62 and sinks by 4, which ends at `y` again. A change to one of
  // these numbers must be balanced in the others. The node is moved at once, even before the
  // action runs.
  node->setPosition(node->getPosition().x, y - 58);
  // The node may be moved meanwhile, when the window changes its shape. So each step is relative.
  return act::sequence(
      {act::delay(0.05f), act::moveBy(0.3f, {0, 62}), act::moveBy(0.1f, {0, -4}), act::call(std::move(callback))});
}

Ref<Action> SlideInAction(Node* node, float duration, Vec2 from) {
  // Moves the node away at once. The action only brings it back, so a node on which it is never
  // run stays displaced.
  node->setPosition(node->getPosition() + from);
  return act::moveBy(duration, from * -1);
}

Ref<Action> FadeInAfterAction(Node* node, float delay) {
  node->setOpacity(0);
  return act::sequence({act::delay(delay), act::fadeIn(0.15f)});
}

Ref<Action> BreatheAction(float time, float scale) {
  return act::sequence({act::spawn({act::fadeOut(time), act::scaleTo(time, 1.1f * scale)}),
                        act::spawn({act::fadeIn(time), act::scaleTo(time, scale)})});
}

Ref<Action> FadeAction(float time) { return act::sequence({act::fadeOut(time), act::fadeIn(time)}); }
// A positive height goes down first, just as `LeftRightAction` goes left first.
Ref<Action> UpDownAction(float time, float height) { return moveAndBack(time, {0, -height}, true); }
Ref<Action> UpDownActionWithNoFade(float time, float height) { return moveAndBack(time, {0, -height}, false); }
Ref<Action> LeftRightAction(float time, float width) { return moveAndBack(time, {-width, 0}, false); }

Ref<Action> SuspensionAction(Node* node, float time) {
  // The place is remembered when the action is made, and both moves are absolute. A node that is
  // moved meanwhile returns to its old place.
  Vec2 home = node->getPosition();
  return act::sequence({act::moveTo(time, home + Vec2{0, 10}), act::moveTo(time, home)});
}

Ref<Action> RockAction(float frequency, float strength) {
  float step = 1 / (4 * frequency), a = 0.8f * strength;
  // The moves add up to zero in both directions, so the node ends where it began: across 6 - 6 - 5
  // - 4 + 15 - 6, and up 10 - 10 - 8 + 6 + 4 - 2. They take seven steps in all, or 1.75 seconds at
  // frequency 1.
  return act::sequence({act::moveBy(step, {6 * a, 10 * a}), act::moveBy(step, {-6 * a, -10 * a}),
                        act::moveBy(step, {-5 * a, -8 * a}), act::moveBy(step, {-4 * a, 6 * a}),
                        act::moveBy(2 * step, {15 * a, 4 * a}), act::moveBy(step, {-6 * a, -2 * a})});
}

Ref<Action> ScaleAction(Node* node, float time, float growth) { return pulse(node, growth, time, time); }

Ref<Action> ClickAction(Node* node, Callback<void()> callback) {
  // The callback comes 0.18 seconds after the start. It stands outside the pulse, so it is still
  // called if another pulse ends this one early.
  return act::sequence({pulse(node, 0.1f, 0.08f, 0.1f), act::call(std::move(callback))});
}

Ref<Action> NumLabelScaleAction(Node* node, float time) {
  // Ends the old motion before scale and colour are read, since the label may still be large and
  // green from it.
  Pulse::endRunningOne(*node);
  float scale = node->getScaleX();
  Ref<Action> motion = act::sequence({act::scaleTo(time, 1.4f), act::scaleTo(time, scale)});
  Ref<Action> action = make<Pulse>(motion, scale, node->getColor());
  // Comes after the pulse has been given the label's own colour, which it puts back at its end.
  node->setColor({24, 255, 0});
  return action;
}

Ref<Action> NumberScaleAction(Callback<void()> before, Callback<void()> after) {
  return act::sequence(
      {act::call(std::move(before)), act::scaleTo(0.06f, 1.4f), act::scaleTo(0.06f, 1), act::call(std::move(after))});
}

Ref<Action> CombatChangeAction(Callback<void()> callback) {
  // The node ends 80 higher than it began, and invisible. The callback comes after 2.1 seconds.
  return act::sequence({act::spawn({act::moveBy(1, {0, 80}), act::fadeIn(1)}), act::delay(0.1f), act::fadeOut(1),
                        act::call(std::move(callback))});
}
