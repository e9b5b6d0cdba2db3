#pragma once

#include "vosk/BaseViewMediator.h"

class RechargeAndVipSystem;
class RechargeMainMediator;

// Base of the tabs of the recharge screen. A tab exists only while it is shown. Its layout has a size of 930 x 550.
class RechargeTab : public BaseViewMediator {
 public:
  // Sets the tab up. `data` is what opened the screen, or `Value()` for a tab that the player turns to later. An
  // override must call this first. `refreshView` is called afterwards.
  virtual void setupView(RechargeMainMediator* host, const Value& /*data*/) { _host = host; }
  // Called when the tab has opened, and whenever the player's data or the events change.
  virtual void refreshView() = 0;

 protected:
  Inject<RechargeAndVipSystem> _recharge{this};
  RechargeMainMediator* _host = nullptr;
};
