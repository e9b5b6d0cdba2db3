/*
 * Declares a box popup that takes its data from an activity and leaves the layout, the chests and
 * the taps to its base class.
 */
#pragma once

#include "qel/gameplay/trade/recruit/events/LimitHeroUpActivity.h"
#include "qel/gameplay/trade/recruit/view/popups/RecruitHeroBoxMediator.h"

class ActivitySystem;

// The popup with the boxes of a rate-up. Opens with {`activityId`, `costId`}.
class LimitHeroBoxMediator : public RecruitHeroBoxMediator {
 public:
  void enterWithData(const Value& data) override;

 protected:
  // This getter and the two below need `_activity`, so they may be called only after
  // `enterWithData` has found it.
  const RecruitBoxes& getBoxes() const override { return _activity->getTimesBoxList(); }
  int64_t getDraws() const override { return _activity->getDrawTimes(); }
  const Value& getBubbles() const override { return _activity->getBoxesBubbleData(); }
  void requestOpen(const RecruitBox& box) override;
  void addOwnParts() override;

 private:
  Inject<ActivitySystem> _activitySystem{this};
  Ref<LimitHeroUpActivity> _activity;
};
