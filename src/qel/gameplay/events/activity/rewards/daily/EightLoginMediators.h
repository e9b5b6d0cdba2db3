#pragma once

#include "qel/assets/popups/BaseRewardBoxMediator.h"
#include "qel/gameplay/events/activity/rewards/daily/EightLoginActivity.h"
#include "qel/gameplay/events/activity/view/pages/BaseActivityMediator.h"

// The page of the login days, with a card for each. The last card is large.
class EightLoginMediator : public BaseActivityMediator {
 public:
  static constexpr const char* kLayout = "asset/ui/rewards/login.csb";
  void setupView(const Setup& setup) override;

 private:
  void layCards();
  void showCards();
  void onClickDay(int day);
};

// The popup that shows the reward of a login day. Takes {`rewards`: its record of "Reward", `day`, and `str`: when it
// comes}. Without `str` the reward counts as received.
class EightLoginRewardMediator : public BaseRewardBoxMediator {
 public:
  void setupView(const Value& data) override;
};

// A poster with the hero of the last login day. Its button leads to the event.
class VellochShowUpMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  Inject<ActivitySystem> _activitySystem{this};
};
