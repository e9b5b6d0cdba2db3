#pragma once

#include "qel/battle/view/guide/GuideOverlay.h"

// Lights up one thing of the battle screen and waits until the player taps it, or swipes up on it. Other touches only
// make the widget flare. It ends by itself when its time is up or the thing is gone.
class BattleGuideWidget : public GuideOverlay {
 public:
  // The height on the screen at which the player last pressed the target of a swipe. The swipe is done once the finger
  // goes up far enough above it. Before the first press, any release on the target will do.
  struct Swipe : Object {
    std::optional<float> pressedAt;
  };
  struct Options {
    // Returns the box of the thing on the screen, or an empty box once the thing is gone.
    Callback<Rect()> target;
    GuideSpeech speech;
    double holeScale = 1;
    double duration = 0;  // seconds; 0 for no limit
    Ref<Swipe> swipe;     // null for a tap
  };
  explicit BattleGuideWidget(Options options);

  // Called once, unless the widget is removed before its end. `isDone` is false if the time was up or the thing is
  // gone.
  Callback<void(bool isDone)> onEnd;
  // Returns where the player should tap, in points of the screen.
  const Rect& getTarget() const { return _target; }

 protected:
  void update(float seconds) override;

 private:
  void end(bool isDone);
  void follow(const Rect& target);
  bool isHit(Vec2 point) const;
  bool isCompletedAt(Vec2 release) const;

  Options _options;
  Rect _target;
  Ref<Node> _hand;
  double _left;
  bool _isPressed = false;
};
