#pragma once

#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/events/activity/view/pages/BaseActivityMediator.h"

class GoalListWidget;

// The popup with the gift for players who pay for anything today.
class DailyPayClaimMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void refresh();
  void onClickButton();

  Inject<ActivitySystem> _activitySystem{this};
};

// The page of the daily packs in the event hub.
class DailyPurchaseMediator : public BaseActivityMediator {
 public:
  static constexpr const char* kLayout = "asset/ui/recharge/daily_packs.csb";
  void setupView(const Setup& setup) override;

 private:
  void refresh();

  GoalListWidget* _packs = nullptr;
};
