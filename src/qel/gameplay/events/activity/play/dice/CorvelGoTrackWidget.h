#pragma once

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/gameplay/events/activity/play/dice/CorvelGoActivity.h"

// The track of the boxes that laps open, along a bar. Some boxes speak in a bubble. Tests find a box as
// "main.track.boxes.box2".
class CorvelGoTrackWidget : public BaseWidget {
 public:
  struct Options {
    Ref<CorvelGoActivity> activity;
    // Called with the number of the box to open, counted from 1.
    Callback<void(int box)> onOpen;
  };
  CorvelGoTrackWidget(Node* node, Options options) : BaseWidget(node), _options(std::move(options)) {}

  void refreshBottomBox();

 private:
  Ref<Node> createBox(int number, BoxState state);
  // Returns the box's speech bubble, and makes it when it is first asked for. Returns null for a box without words.
  Node* findBubble(int number, Vec2 boxPlace);
  void updateVisibleBubble(Node* bubble);
  void showBoxReward(BoxState state, int number);

  Options _options;
};
