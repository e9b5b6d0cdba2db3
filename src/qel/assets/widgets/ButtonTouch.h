#pragma once

#include "engine/nodes/Node.h"

// What a touch on a widget's button does.
struct ButtonTouch {
  Callback<void()> onClick;
  // Called at every change of the touch.
  Node::TouchHandler handler;
  // The sound of a click, if the handlers play none.
  std::string_view sound;

  // Handles a change of the touch, and lets the button shrink while it is pressed.
  void follow(Node* button, TouchEventType type) const;
};
