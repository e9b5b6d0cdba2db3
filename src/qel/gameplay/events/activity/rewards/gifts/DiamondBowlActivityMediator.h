#pragma once

#include "foundation/EventType.h"
#include "qel/gameplay/events/activity/rewards/gifts/DiamondBowlActivity.h"
#include "qel/gameplay/events/activity/view/screens/ActivityAreaMediator.h"

class ActivitySystem;
class ButtonWidget;
class DevelopSystem;

DEFINE_EVENT(EVT_ENTER_DIAMOND_REFSH);  // the bowl's screen has opened

// The screen of the diamond bowl, with its milestones in a column at the right. Takes {`activityId`}.
class DiamondBowlActivityMediator : public ActivityAreaMediator {
 public:
  DiamondBowlActivityMediator() : ActivityAreaMediator({DiamondBowlActivity::kType}) {}
  void onRegister() override;

 protected:
  void setupView() override;

 private:
  DiamondBowlActivity& getBowl() const { return getActivity<DiamondBowlActivity>(); }
  void showTimeLine();
  void runProgress();
  void updateView();
  void showMilestones();
  void showBowl();
  void showCollecting();
  void onClickMilestone(size_t index, int64_t rank);
  void onClickGet();
  void onClickClose();
  void request(const Value& params);

  ButtonWidget* _getButton = nullptr;
  bool _allowsTap = true;
};
