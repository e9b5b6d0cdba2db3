#pragma once

#include <span>

#include "engine/Geometry.h"

// Where the player left the window, in the desktop's own points, and how.
struct WindowPlace {
  static constexpr int kSmallest = 200;
  enum class State { kNormal, kMaximized, kFull };

  Rect box;  // of the normal window, also while it fills the screen
  State state = State::kNormal;

  // From the player's settings; an empty box when nothing is known.
  static WindowPlace recall();
  void keep() const;
  // A window that is larger than its screen shrinks and is maximized; one that can't be reached, since a screen has
  // gone or it was never anywhere, goes to the middle of the first one.
  void moveOnto(std::span<const Rect> screens);
};
