#pragma once

// On the button that leads out of a screen or popup: the back key presses it; hidden, it keeps the key from leaving
// the screen.
inline constexpr const char* kTakesBackKey = "takesBackKey";
// On what opens over a part of a screen and goes with a tap, such as its rules: the back key taps it first.
inline constexpr const char* kGoesWithBackKey = "goesWithBackKey";

// A screen or popup that has more to do on the way out than to close: the back key goes to it, as its back button does.
class LeavingScreen {
 public:
  virtual void onClickBack() = 0;

 protected:
  ~LeavingScreen() = default;
};
