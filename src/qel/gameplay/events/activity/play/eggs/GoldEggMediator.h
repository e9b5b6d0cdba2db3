#pragma once

#include "qel/gameplay/events/activity/play/eggs/GoldEggActivity.h"
#include "qel/gameplay/events/activity/view/screens/ActivityAreaMediator.h"

class BagSystem;
class GoalListWidget;

// The screen of the eggs: nine eggs, the tasks that bring hammers, and the log. Tests find an egg as "main.eggs.egg1".
class GoldEggMediator : public ActivityAreaMediator {
 public:
  GoldEggMediator() : ActivityAreaMediator({"GOLDEGG"}) {}

 protected:
  void setupView() override;

 private:
  GoldEggActivity& getEggs() const { return getActivity<GoldEggActivity>(); }
  Node* getEggNode(int index) { return child("main.eggs.egg" + std::to_string(index)); }
  void placeEggs();
  void showEgg(const GoldEggActivity::Egg& egg);
  void showTasks();
  void refresh();
  void showNextFlow();

  void onClickEgg(int index);
  void swingHammer(int index, const Value& prize);
  void onClickBuy();

  Inject<BagSystem> _bagSystem{this};
  GoalListWidget* _tasks = nullptr;
  // True from the tap on an egg until its reward is shown. Meanwhile nothing on the screen may reveal the outcome.
  bool _isSmashing = false;
};
