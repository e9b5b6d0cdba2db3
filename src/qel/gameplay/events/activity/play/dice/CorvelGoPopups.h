#pragma once

#include "qel/gameplay/shared/boards/SpStageRuleMediator.h"

class ActivitySystem;
class BagSystem;

// Trades the festival's item for plays, one for one. {`activity`, `fromItemId`}
class ActivityCorvelGoExchangeMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  Inject<ActivitySystem> _activitySystem{this};
  Inject<BagSystem> _bagSystem{this};
};

// What the walk has brought so far. {`rule`: the rewards; with `isRule`: text keys}
class CorvelGoRuleMediator : public SpStageRuleMediator {
 public:
  void enterWithData(const Value& data) override;
};
