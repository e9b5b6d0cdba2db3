#pragma once

#include <optional>

#include "qel/gameplay/events/activity/rewards/birthday/ActivityBirthdayPartyDinner.h"
#include "qel/gameplay/events/activity/view/screens/ActivityAreaMediator.h"

class ActivitySystem;
class BagSystem;
class GoalListWidget;

// The screen of the birthday party: the hero beside a cake that gains a tier with each step, and lists of steps and
// login tasks at the right.
class BirthdayPartyMediator : public ActivityAreaMediator {
 public:
  BirthdayPartyMediator() : ActivityAreaMediator({ActivityBirthdayPartyDinner::kType}) {}

 protected:
  void setupView() override;

 private:
  ActivityBirthdayPartyDinner& getParty() const { return getActivity<ActivityBirthdayPartyDinner>(); }
  enum Tab { kSteps = 1, kVisits };
  void showHost();
  void bindButtons();
  void refresh();
  void showCake();
  void showTasks();
  std::string getEverybodyKey() const;
  void onClickHandIn();
  void onClickEverybody();

  Inject<BagSystem> _bagSystem{this};
  GoalListWidget* _tasks = nullptr;
  int _tab = kSteps;
  // How many tiers the cake shows; `std::nullopt` before it was shown first.
  std::optional<int> _tiers;
};
