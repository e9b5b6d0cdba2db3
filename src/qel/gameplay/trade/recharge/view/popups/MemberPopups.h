#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class Membership;

// The player's head in the member's frame: {`title`, `tips`, `frameId`, `hasBuyTimes`, `isMember`, `type`, `bizId`}.
class RechargeMemberPopMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  Inject<Membership> _membership{this};
};

// Welcomes a member: {`isNew`}.
class BecomeMemberMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
};
