#pragma once

#include "engine/nodes/TouchLayer.h"

class Mask;

namespace story {

// The light of a guided click: a breathing ring, a tapping hand, an arrow, and the guide heroine's words or a small
// hint. It keeps all other touches from the screen.
class GuideWidget : public TouchLayer {
 public:
  // The arguments of `click`, with their texts.
  explicit GuideWidget(const Value& click) : GuideWidget(click, true) {}

  // Where the control is, in points of the screen.
  void follow(const Rect& control);
  const Rect& getTouchArea() const { return _touchArea; }
  // The touch area, and whatever of the control reaches beyond it.
  bool isLit(Vec2 point) const { return _touchArea.contains(point) || _control.contains(point); }
  // A touch that began where it is lit; one that ends elsewhere is cancelled.
  Callback<void(TouchEventType)> onTouchInside;

 protected:
  GuideWidget(const Value& click, bool isMasked);

 private:
  void addShade();
  float getDarkness() const;
  // A touch beside the light: all else goes dark for a moment.
  void pointOut();
  void addRing();
  void placeArrow(Vec2 centre, Size size);
  void placeHint(Vec2 centre, Size size);
  void placeSpeech(const Rect& light);
  void keepInside(Node& node) const;
  void passOn(TouchEventType type);

  Value _click;
  Rect _control{-1, -1, 0, 0}, _touchArea;
  Ref<Node> _ring, _hand, _arrow, _hint, _speech;
  Mask* _shade = nullptr;
  Node* _dark = nullptr;
  bool _isPressed = false;
};

// The same, but the rest of the screen can be used.
class WeakGuideWidget : public GuideWidget {
 public:
  explicit WeakGuideWidget(const Value& click) : GuideWidget(click, false) {}
  bool hitTest(Vec2 worldPoint) const override { return isLit(worldPoint); }
};

}  // namespace story
