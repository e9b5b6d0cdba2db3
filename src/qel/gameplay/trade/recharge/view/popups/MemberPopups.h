#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class Membership;

// The popup that shows the player's head in the frame for members. Opens with {`title`, `tips`, `frameId`,
// `hasBuyTimes`: whether the player can buy a membership now, `isMember`, `type` and `bizId`: what the button buys, as
// for `Membership::requestPurchaseMember`}.
class RechargeMemberPopMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  Inject<Membership> _membership{this};
};

// The popup that welcomes a member. Opens with {`isNew`: false if a running membership was extended}.
class BecomeMemberMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
};
