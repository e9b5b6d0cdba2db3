#pragma once

#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/events/activity/view/pages/BaseActivityMediator.h"

class GoalListWidget;

// The gift for today's first order.
class DailyPayClaimMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void refresh();
  void onClickButton();

  Inject<ActivitySystem> _activitySystem{this};
};

// The hub's page of the daily packs.
class DailyPurchaseMediator : public BaseActivityMediator {
 public:
  static constexpr const char* kLayout = "asset/ui/recharge/daily_packs.csb";
  void setupView(const Setup& setup) override;

 private:
  void refresh();

  GoalListWidget* _packs = nullptr;
};
