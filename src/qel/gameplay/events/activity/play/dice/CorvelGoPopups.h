#pragma once

#include "qel/gameplay/shared/boards/SpStageRuleMediator.h"

class ActivitySystem;
class BagSystem;

// The popup that trades the festival's items for rolls of the die, one for one. Takes {`activity`, `fromItemId`}.
class ActivityCorvelGoExchangeMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  Inject<ActivitySystem> _activitySystem{this};
  Inject<BagSystem> _bagSystem{this};
};

// The popup that shows what the dice walk has brought so far, {`rule`: the rewards}, or its rules, {`isRule`, `rule`:
// the keys of their texts}.
class CorvelGoRuleMediator : public SpStageRuleMediator {
 public:
  void enterWithData(const Value& data) override;
};
