#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class DevelopSystem;

// A picture of the signed days to show to others: {`day`}.
class MonthSignInShareMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  Inject<DevelopSystem> _developSystem{this};
};

// How to reach the VIP level that doubles a reward: {`reward`, `vip`}.
class MonthSignInRecTipsMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void onClickEnsure();
};
