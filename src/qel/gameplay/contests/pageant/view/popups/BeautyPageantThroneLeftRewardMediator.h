#pragma once

#include "foundation/Value.h"
#include "qel/base/view/QelPopupViewMediator.h"

class BeautyPageantSystem;
class DevelopSystem;

// A guard claims what those who worshipped him left.
class BeautyPageantThroneLeftRewardMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
  void onTouchMaskLayer() override {}

 private:
  void onClickClaim();
  void onClickClose();

  Inject<BeautyPageantSystem> _system{this};
  Inject<DevelopSystem> _developSystem{this};
};
