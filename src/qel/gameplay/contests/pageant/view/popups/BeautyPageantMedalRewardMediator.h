#pragma once

#include "foundation/Value.h"
#include "qel/base/view/QelPopupViewMediator.h"

// The pageant's medals, with a button that leads to a round's rank rewards: {`crossId`, `roundId`}.
class BeautyPageantMedalRewardMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
  void onTouchMaskLayer() override {}

 private:
  void addMedal(const Value& medal);
  void onClickReward();
  void onClickClose();

  Value _round;
};
