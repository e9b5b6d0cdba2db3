#pragma once

#include "qel/assets/rows/GoalListWidget.h"
#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/events/miniGame/model/MiniGameActivity.h"

class DevelopSystem;
class MiniGameSystem;

// An event's rewards by best score: the plane war's, unless {`type`} names another game.
class PlaneWarRewardListTipMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void showGoals();
  void claim(int64_t score);

  Inject<DevelopSystem> _developSystem{this};
  Inject<MiniGameSystem> _miniGameSystem{this};
  Ref<MiniGameActivity> _activity;
  GoalListWidget* _goals = nullptr;
};
