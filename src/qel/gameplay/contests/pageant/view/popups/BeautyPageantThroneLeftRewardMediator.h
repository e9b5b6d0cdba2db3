#pragma once

#include "foundation/Value.h"
#include "qel/base/view/QelPopupViewMediator.h"

class BeautyPageantSystem;
class DevelopSystem;

// Lets a guard claim the reward for having been worshipped.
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
