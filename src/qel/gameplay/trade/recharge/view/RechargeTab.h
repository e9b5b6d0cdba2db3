#pragma once

#include "vosk/BaseViewMediator.h"

class RechargeAndVipSystem;
class RechargeMainMediator;

// Base of the tabs of the recharge screen. A tab lives while it is shown, on a layout of 930 x 550.
class RechargeTab : public BaseViewMediator {
 public:
  // With the screen's entry data. An override calls this first; `refreshView` follows.
  virtual void setupView(RechargeMainMediator* host, const Value& /*data*/) { _host = host; }
  // Also whenever the player has changed.
  virtual void refreshView() = 0;

 protected:
  Inject<RechargeAndVipSystem> _recharge{this};
  RechargeMainMediator* _host = nullptr;
};
