#pragma once

#include "engine/nodes/TouchLayer.h"

class Mask;

namespace story {

// The light of a guided click: a breathing ring, a tapping hand, an arrow, and the words of the guide heroine or a
// small hint. The rest of the screen is dark and can't be used. A touch there is answered by a hint.
class GuideWidget : public TouchLayer {
 public:
  // `click` has the arguments of the step `click`, and the story's texts.
  explicit GuideWidget(const Value& click) : GuideWidget(click, true) {}

  // Moves the light to the control. `control` is its box in points of the screen.
  void follow(const Rect& control);
  const Rect& getTouchArea() const { return _touchArea; }
  // True if the point lies in the touch area or on the control, which may be larger.
  bool isLit(Vec2 point) const { return _touchArea.contains(point) || _control.contains(point); }
  // True if the rest of the screen is dark and can't be used.
  bool isHoldingBack() const { return _shade; }
  // Called for touches that begin in the light. If such a touch ends elsewhere, it is cancelled.
  Callback<void(TouchEventType)> onTouchInside;

 protected:
  GuideWidget(const Value& click, bool isMasked);

 private:
  void addShade();
  void placeShade();
  // Answers a touch beside the light: shows a hint there, and makes the light flare up.
  void answer(Vec2 point);
  void addRing();
  void placeArrow(Vec2 centre, Size size);
  void placeHint(Vec2 centre, Size size);
  void placeSpeech(const Rect& light);
  void keepInside(Node& node) const;
  void passOn(TouchEventType type);

  Value _click;
  Rect _control{-1, -1, 0, 0}, _touchArea;
  Ref<Node> _ring, _hand, _arrow, _hint, _speech, _answer;
  Mask* _shade = nullptr;
  Node* _dark = nullptr;
  float _ringScale = 1;
  bool _isPressed = false;
};

// A light that only points. The rest of the screen can be used.
class WeakGuideWidget : public GuideWidget {
 public:
  explicit WeakGuideWidget(const Value& click) : GuideWidget(click, false) {}
  bool hitTest(Vec2 worldPoint) const override { return isLit(worldPoint); }
};

}  // namespace story
