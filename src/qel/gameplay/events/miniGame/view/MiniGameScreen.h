#pragma once

#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/utils/LeavingScreen.h"

class MiniGameSystem;

// Base of the screens on which bubbles, deep sea, jump and the lane runner are played: their pause, their result, and
// the back key.
class MiniGameScreen : public QelAreaViewMediator, public LeavingScreen {
 public:
  void onRegister() override;
  // Pauses a run, and leaves the screen when there is none. A run that has just ended stays until it is settled.
  void onClickBack() override;

 protected:
  // `kCounting`: it is about to go on. `kSettling`: it has ended, and its result is on the way. The button "btn_pause"
  // shows while it goes.
  enum class Run { kNone, kGoing, kPaused, kCounting, kSettling };
  void setRun(Run run);
  bool isPlaying() const { return _runState == Run::kGoing; }

  // With the data of a result event. The screen is left when the run was refused.
  void showResult(const Value& settled, int64_t bestBefore);

  // A point of the campaign can be begun again for nothing.
  virtual bool usesPlay() const { return true; }
  virtual void onPauseChanged(bool /*isPaused*/) {}
  // From the pause or the result.
  virtual void leaveRun() = 0;
  virtual void playAgain() = 0;

  Inject<MiniGameSystem> _miniGameSystem{this};

 private:
  void onLeftAlone();
  void onReturned() { _isLeftInCount = false; }

  Run _runState = Run::kNone;
  bool _isLeftInCount = false;
};
