#pragma once

#include "qel/gameplay/events/activity/play/ranks/RankActivityWidget.h"
#include "qel/gameplay/events/activity/view/screens/ActivityAreaMediator.h"

// The screen of the race for the highest combat power.
class BattleValueMediator : public ActivityAreaMediator {
 public:
  BattleValueMediator() : ActivityAreaMediator({"BATTLEVALUE"}) {}

 protected:
  void setupView() override {
    bindTopBar({"IR_Gold", "IR_Diamond"});
    bindWidget<RankActivityWidget>("main.page.main", {Ref<RankActivity>(&getActivity<RankActivity>())});
  }
};
