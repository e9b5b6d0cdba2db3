#pragma once

#include "engine/nodes/Image.h"
#include "engine/nodes/TouchLayer.h"
#include "qel/battle/core/guide/GuideRecords.h"

// Lies over the whole battle screen while the guide shows something, and keeps all touches to itself. It may
// darken the screen but for a hole, and the guide may speak. Popups lie above it.
class GuideOverlay : public TouchLayer {
 public:
  static constexpr int kOrder = 1000;

  // From 0 to 255.
  explicit GuideOverlay(float darkness);

  // In points of the screen. Without a picture: round, with a soft edge.
  void setHole(Vec2 center, Size size, std::string_view picture = {});
  void speak(const GuideSpeech& speech);
  // For a touch that it keeps to itself: the rest grows darker for a moment, and the words larger.
  void flare();
  // Places a node at a point of the screen.
  void put(const Ref<Node>& node, Vec2 worldPoint, int order = 2);

 protected:
  void onEnter() override;

 private:
  void placeSpeech(const GuideSpeech& speech);

  float _darkness;
  Ref<Panel> _shade;
  Ref<Mask> _mask;
  Ref<Node> _speech;
  std::string _maskPicture;
};
