#pragma once

#include "vosk/Injectable.h"

// A battle: the back key pauses it, or asks whether to give it up.
class PausableScreen {
 public:
  virtual void onPause() = 0;
  // It also pauses when the player looks at another window. One against somebody can't.
  virtual bool canPause() const { return true; }

 protected:
  ~PausableScreen() = default;
};

// Answers the back key on every screen: closes the top popup, does what the back button does, pauses a battle, or asks
// whether to quit.
class KeyBoardResponder : public Injectable {
 public:
  // Asked first; true takes the key away. A running story skips itself, a guide only swallows it.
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
