#pragma once

#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/utils/LeavingScreen.h"

class MiniGameSystem;

// Base of the screens on which bubbles, deep sea, jump and the lane runner are played. It handles their pause and the
// back key and, except for the lane runner, their result.
class MiniGameScreen : public QelAreaViewMediator, public LeavingScreen {
 public:
  void onRegister() override;
  // Pauses a run, or leaves the screen if there is none. A run that has just ended can't be left before it is settled.
  void onClickBack() override;

 protected:
  // The state of the run. `kCounting`: the pause is over, and "3, 2, 1" leads back into the run. `kSettling`: the run
  // has ended, and the server works out its result. The button "btn_pause" is only shown in the state `kGoing`.
  enum class Run { kNone, kGoing, kPaused, kCounting, kSettling };
  void setRun(Run run);
  bool isPlaying() const { return _runState == Run::kGoing; }

  // Shows the result. `settled` is the data of a result event. If the server has refused the run, the screen is left
  // instead. Does nothing unless the state is `kSettling`.
  void showResult(const Value& settled, int64_t bestBefore);

  // False if a run uses up none of the player's plays, as at a point of the campaign, where it can be repeated for
  // nothing.
  virtual bool usesPlay() const { return true; }
  virtual void onPauseChanged(bool /*isPaused*/) {}
  // Called when the player leaves the run from its pause or its result.
  virtual void leaveRun() = 0;
  virtual void playAgain() = 0;

  Inject<MiniGameSystem> _miniGameSystem{this};

 private:
  void onLeftAlone();
  void onReturned() { _isLeftInCount = false; }

  Run _runState = Run::kNone;
  bool _isLeftInCount = false;
};
