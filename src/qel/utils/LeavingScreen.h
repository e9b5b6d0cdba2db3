#pragma once

// On a screen's back button: the back key presses it; hidden, it keeps the key from leaving the screen.
inline constexpr const char* kTakesBackKey = "takesBackKey";

// A screen or popup that has more to do on the way out than to close: the back key goes to it, as its back button does.
class LeavingScreen {
 public:
  virtual void onClickBack() = 0;

 protected:
  ~LeavingScreen() = default;
};
