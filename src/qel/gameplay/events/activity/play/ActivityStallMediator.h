#pragma once

#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/events/activity/model/ExchangeActivity.h"

class ActivitySystem;

// The popup in which the player spends an event's coins. What it sells is the child of the event that is an
// `ExchangeActivity`. Takes {`activityId`}.
class ActivityStallMediator : public QelPopupViewMediator {
 public:
  static ExchangeActivity* findStall(const BaseActivity& activity);
  void enterWithData(const Value& data) override;

 private:
  void showEntries();

  Inject<ActivitySystem> _activitySystem{this};
  Ref<ExchangeActivity> _stall;
  std::vector<std::pair<std::string, class ActivityExchangeCellWidget*>> _rows;
};
