#pragma once

#include "engine/nodes/TouchLayer.h"

class Mask;

namespace story {

// The light of a guided click: a breathing ring, a tapping hand, an arrow, and the guide heroine's words or a small
// hint. It holds back the rest of the screen, which is dark as long as it does, and answers a touch there.
class GuideWidget : public TouchLayer {
 public:
  // The arguments of `click`, with their texts.
  explicit GuideWidget(const Value& click) : GuideWidget(click, true) {}

  // Where the control is, in points of the screen.
  void follow(const Rect& control);
  const Rect& getTouchArea() const { return _touchArea; }
  // The touch area, and whatever of the control reaches beyond it.
  bool isLit(Vec2 point) const { return _touchArea.contains(point) || _control.contains(point); }
  // The rest of the screen can't be used.
  bool isHoldingBack() const { return _shade; }
  // A touch that began where it is lit; one that ends elsewhere is cancelled.
  Callback<void(TouchEventType)> onTouchInside;

 protected:
  GuideWidget(const Value& click, bool isMasked);

 private:
  void addShade();
  void placeShade();
  // To a touch beside the light: words where it was, and the light flares.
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

// The same, but it only points: the rest of the screen can be used.
class WeakGuideWidget : public GuideWidget {
 public:
  explicit WeakGuideWidget(const Value& click) : GuideWidget(click, false) {}
  bool hitTest(Vec2 worldPoint) const override { return isLit(worldPoint); }
};

}  // namespace story
