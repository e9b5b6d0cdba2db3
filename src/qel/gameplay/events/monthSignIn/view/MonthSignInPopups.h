#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class DevelopSystem;

// The popup from which the player shares how many days they have signed in. Takes {`day`}.
class MonthSignInShareMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  Inject<DevelopSystem> _developSystem{this};
};

// The popup that tells how to reach the VIP level that doubles a reward. Takes {`reward`, `vip`}.
class MonthSignInRecTipsMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void onClickEnsure();
};
