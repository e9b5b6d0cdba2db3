#pragma once

#include "qel/gameplay/trade/recruit/events/HeroBoxActivity.h"
#include "qel/gameplay/trade/recruit/view/pages/RecruitPage.h"

// The page of the hero box: its three heroes, and the buttons to draw. For players below its VIP level, the buttons
// open the recharge screen.
class HeroBoxActivityMediator : public RecruitPage {
 public:
  RecruitPool* findDrawnPool(const Value& result) const override;
  void doRecruit(RecruitPool& pool) override;

 protected:
  bool build(const std::string& activityId) override;

 private:
  void refreshLock();
  void onActivityDone(const Event& event);

  Ref<HeroBoxActivity> _activity;
};
