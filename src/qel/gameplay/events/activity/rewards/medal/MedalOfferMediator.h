#pragma once

#include "qel/gameplay/events/activity/rewards/medal/MedalActivity.h"
#include "qel/gameplay/events/activity/view/screens/ActivityPopupMediator.h"

class ActivitySystem;

// The ways to the master medal that are still open, a card each: {`activityId`}.
class MedalOfferMediator : public ActivityPopupMediator<MedalActivity> {
 protected:
  void setupView(const Value& data) override;

 private:
  Ref<Node> createCard(const Value& offer);

  Inject<ActivitySystem> _activitySystem{this};
};
