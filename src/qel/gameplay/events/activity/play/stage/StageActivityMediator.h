#pragma once

#include "qel/gameplay/events/activity/play/stage/StageActivity.h"
#include "qel/gameplay/events/activity/view/screens/ActivityAreaMediator.h"

class BagSystem;
class StageActivitySystem;

// The screen of an event's stage: the river with a flag for each point, and the chosen point beside it. Tests find
// "main.river.point1" and "main.panel.diff1".
class StageActivityMediator : public ActivityAreaMediator {
 public:
  StageActivityMediator() : ActivityAreaMediator({"ACTIVITY_STAGE"}) {}

 protected:
  void setupView() override;
  std::string_view getEndText() const override { return "StageAct_End"; }

 private:
  StageActivity& getStage() const { return getActivity<StageActivity>(); }
  void bindButtons();
  void showBuff();
  void showFlags();
  void selectPoint(int index);
  void selectDifficult(const Ref<StageActivityDifficult>& difficult);

  void onClickFight();
  void onClickSweep(int64_t times);
  void onActionDone(const Event& event);

  Inject<BagSystem> _bagSystem{this};
  Inject<StageActivitySystem> _stageSystem{this};
  Ref<StageActivityPoint> _point;
  Ref<StageActivityDifficult> _difficult;
  int64_t _askedSweeps = 1;
};
