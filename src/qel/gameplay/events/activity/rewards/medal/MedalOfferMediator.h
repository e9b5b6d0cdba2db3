#pragma once

#include "qel/gameplay/events/activity/rewards/medal/MedalActivity.h"
#include "qel/gameplay/events/activity/view/screens/ActivityPopupMediator.h"

class ActivitySystem;

// The popup that offers the master medal, with a card for each order that the player can still place. Takes
// {`activityId`}.
class MedalOfferMediator : public ActivityPopupMediator<MedalActivity> {
 protected:
  void setupView(const Value& data) override;

 private:
  Ref<Node> createCard(const Value& offer);

  Inject<ActivitySystem> _activitySystem{this};
};
