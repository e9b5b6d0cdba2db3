#pragma once

#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/utils/LeavingScreen.h"

class MiniGameSystem;

// Base of the screens on which bubbles, deep sea and jump are played: their pause, their result, and the back key.
class MiniGameScreen : public QelAreaViewMediator, public LeavingScreen {
 public:
  void onRegister() override;
  // Pauses a run, else leaves the screen.
  void onClickBack() override;

 protected:
  // While it is, the button "btn_pause" shows.
  void setRunning(bool isRunning);
  bool isPlaying() const { return _isRunning && !_isPaused; }

  // With the data of a result event. The screen is left when the run was refused.
  void showResult(const Value& settled, int64_t bestBefore);

  virtual void onPauseChanged(bool /*isPaused*/) {}
  // From the pause or the result.
  virtual void leaveRun() = 0;
  virtual void playAgain() = 0;

  Inject<MiniGameSystem> _miniGameSystem{this};

 private:
  void setPaused(bool isPaused);

  bool _isRunning = false, _isPaused = false;
};
