#pragma once

#include "qel/gameplay/events/activity/play/PlayScreen.h"
#include "qel/gameplay/events/activity/play/ranks/RankActivityWidget.h"

// The race for the highest combat, as a screen of its own.
class BattleValueMediator : public PlayScreen {
 public:
  BattleValueMediator() : PlayScreen({"BATTLEVALUE"}) {}

 protected:
  void showEvent() override {
    bindTopBar({"IR_Gold", "IR_Diamond"});
    bindWidget<RankActivityWidget>("main.page.main", {Ref<RankActivity>(&getActivity<RankActivity>())});
  }
};
