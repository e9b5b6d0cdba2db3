#pragma once

#include "vosk/Injectable.h"

// The screen of a battle. The back key pauses the battle, or asks the player whether to give it up.
class PausableScreen {
 public:
  virtual void onPause() = 0;
  // True if the battle also pauses when the player looks at another window. A battle against another player can't.
  virtual bool canPause() const { return true; }

 protected:
  ~PausableScreen() = default;
};

// Answers the back key on every screen: closes the top popup, does what the back button does, pauses a battle, or asks
// whether to quit. Space and Enter tap a screen that waits for a tap anywhere.
class KeyBoardResponder : public Injectable {
 public:
  // Sets a filter that gets the back key first. If it returns true, the key does nothing else: a running story is
  // skipped, or a guide that holds back the rest of the screen gives it free.
  void setBackKeyFilter(Callback<bool()> filter) { _filter = std::move(filter); }

 protected:
  void userInject() override;

 private:
  void onKeyBoardPressed(const Event& event);
  void onAppWillResignActive();
  void goBack();
  void askToQuit();
  void onQuitAnswered(const Value& answer);
  PausableScreen* findPausable() const;

  Inject<class WaitingView> _waitingView{this};
  Callback<bool()> _filter;
};
