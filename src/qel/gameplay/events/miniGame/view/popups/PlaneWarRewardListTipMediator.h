#pragma once

#include "qel/assets/rows/GoalListWidget.h"
#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/events/miniGame/model/MiniGameActivity.h"

class DevelopSystem;
class MiniGameSystem;

// The popup with an event's rewards for scores. Takes {`type`: a `MiniGameType`}; without it, it shows those of the
// plane war.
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
