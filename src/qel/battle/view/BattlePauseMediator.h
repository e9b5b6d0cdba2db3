#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

// The menu of a paused battle, with buttons to go on and to leave and switches for music and effects. The popup's
// delegate hears exactly one of `onContinue` and `onLeave`; closing the menu in any other way means `onContinue`. With
// {`showStar`, `conditions`}, the conditions for the stage's stars are listed below.
class BattlePauseMediator : public QelPopupViewMediator {
 public:
  void onRegister() override;
  void enterWithData(const Value& data) override;
  void close(const Value& data = {}) override;

 private:
  void onClickLeave();

  bool _isLeaving = false;
};
