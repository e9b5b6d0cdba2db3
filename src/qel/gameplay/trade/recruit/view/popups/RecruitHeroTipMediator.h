#pragma once

#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/trade/recruit/RecruitTypes.h"

class ActivitySystem;
class BagSystem;
class RecruitSystem;

// Asks before missing coupons are made up with gold or diamonds: {`tipType`, `eventData`}. The event data:
//
//   haveItemCount, needItemCount   the coupons that are taken, which may be none, and those that are missing
//   activityId                     the event whose draw it is, if any: the question goes with it
//   costId                         the coupon, for those of events and of the machines
//   timeLimitDrawRefill            a price for one, in place of the usual
//   funcSucc, funcFail             exactly one is called: he agreed and can pay, or not
//   recruitPoolId, func, goOn      for gold and equipment, whose draw the tip sends itself: the pool; for gold, what
//                                  runs at its success; for equipment, whether it counts as "again"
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
