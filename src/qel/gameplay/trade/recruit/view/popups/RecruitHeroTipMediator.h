#pragma once

#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/trade/recruit/RecruitTypes.h"

class ActivitySystem;
class BagSystem;
class RecruitSystem;

// The popup that asks before diamonds or gold are spent on missing coupons. Opens with {`tipType`, `eventData`}. The
// event data are:
//
//   haveItemCount, needItemCount   the coupons that the player has for this draw, and those that are missing
//   activityId                     the event whose draw it is, or "". The popup closes when the event ends.
//   costId                         the coupon, for draws of events, equipment and signets
//   timeLimitDrawRefill            the price of a missing coupon, if it isn't the usual one
//   funcSucc, funcFail             exactly one is called: the first if the player agrees and can pay
//   recruitPoolId                  the pool. For gold, equipment and signets the popup sends the draw itself.
//   func                           for gold: called when the draw has succeeded
//   goOn                           for equipment: whether the player draws again from the result screen
class RecruitHeroTipMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 protected:
  void onDispose() override;

 private:
  void onClickOk();
  void stopThisKind();
  void sendDraw();

  Inject<ActivitySystem> _activitySystem{this};
  Inject<BagSystem> _bagSystem{this};
  Inject<RecruitSystem> _recruitSystem{this};
  RecruitTipType _type = RecruitTipType::kTenDiamond;
  Value _eventData;
  int64_t _totalPrice = 0;
  bool _isOkPressed = false, _isTicked = false;
};
