#pragma once

#include "qel/assets/popups/BaseRewardBoxMediator.h"
#include "qel/gameplay/events/activity/rewards/daily/EightLoginActivity.h"
#include "qel/gameplay/events/activity/view/pages/BaseActivityMediator.h"

// The page of the login days: a card each, the last one large.
class EightLoginMediator : public BaseActivityMediator {
 public:
  static constexpr const char* kLayout = "asset/ui/rewards/login.csb";
  void setupView(const Setup& setup) override;

 private:
  void layCards();
  void showCards();
  void onClickDay(int day);
};

// What a login day brings: {`rewards`: its record of "Reward", `day`, and `str` unless it was received}.
class EightLoginRewardMediator : public BaseRewardBoxMediator {
 public:
  void setupView(const Value& data) override;
};

// A poster of the last login day's hero, which leads to that event.
class VellochShowUpMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  Inject<ActivitySystem> _activitySystem{this};
};
