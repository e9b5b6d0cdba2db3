#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

// The menu of a paused battle: go on or leave, music and effects on or off. Its delegate hears `onContinue` or
// `onLeave`, exactly one of them; closing it any other way means to go on. With {`showStar`, `conditions`}
// the star conditions stand under it.
class BattlePauseMediator : public QelPopupViewMediator {
 public:
  void onRegister() override;
  void enterWithData(const Value& data) override;
  void close(const Value& data = {}) override;

 private:
  void onClickLeave();

  bool _isLeaving = false;
};
