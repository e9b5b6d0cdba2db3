#pragma once

#include "qel/battle/view/guide/GuideOverlay.h"

// Lights up one thing of the battle screen and waits until the player taps it, or swipes up on it. Other touches
// only make it flare. It goes by itself when its time is up or the thing is gone.
class BattleGuideWidget : public GuideOverlay {
 public:
  // The height of the last press on a swipe's target. Before the first one, any release there is enough.
  struct Swipe : Object {
    std::optional<float> pressedAt;
  };
  struct Options {
    // Where the thing is on the screen; an empty box once it is gone.
    Callback<Rect()> target;
    GuideSpeech speech;
    double holeScale = 1;
    double duration = 0;  // seconds; 0: as long as it takes
    Ref<Swipe> swipe;     // none: a tap
  };
  explicit BattleGuideWidget(Options options);

  // Called once. Not done: the time was up, or the target went.
  Callback<void(bool isDone)> onEnd;
  // Where the player should tap, in points of the screen.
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
