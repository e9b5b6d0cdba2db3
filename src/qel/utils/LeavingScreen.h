#pragma once

// Marks the button that leads out of a screen or popup. The back key presses it. While the button is hidden, the key
// doesn't leave a screen, but still closes a popup.
inline constexpr const char* kTakesBackKey = "takesBackKey";
// Marks a node that covers a part of a screen until it is tapped, such as its rules. The back key taps it first.
inline constexpr const char* kGoesWithBackKey = "goesWithBackKey";

// A screen or popup that does more than close when the player leaves it. The back key calls `onClickBack`, as its back
// button does.
class LeavingScreen {
 public:
  virtual void onClickBack() = 0;

 protected:
  ~LeavingScreen() = default;
};
