#pragma once

#include "engine/nodes/Node.h"

// What a touch on a widget's button does.
struct ButtonTouch {
  Callback<void()> onClick;
  // At every change of the touch.
  Node::TouchHandler handler;
  // Of a click whose handlers play none.
  std::string_view sound;

  // Also presses the button down.
  void follow(Node* button, TouchEventType type) const;
};
