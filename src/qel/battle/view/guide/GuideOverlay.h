#pragma once

#include "engine/nodes/Image.h"
#include "engine/nodes/TouchLayer.h"
#include "qel/battle/core/guide/GuideRecords.h"

// Lies over the whole battle screen while a guide shows something, and takes all touches. It can darken the screen
// except for a hole, and show the guide's words. Popups lie above it.
class GuideOverlay : public TouchLayer {
 public:
  static constexpr int kOrder = 1000;

  // `darkness` is from 0 to 255.
  explicit GuideOverlay(float darkness);

  // Cuts a hole into the dark, at a point of the screen. Without a picture, it is round with a soft edge.
  void setHole(Vec2 center, Size size, std::string_view picture = {});
  void speak(const GuideSpeech& speech);
  // Answers a touch that leads nowhere: the screen grows darker for a moment, and the words larger.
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
