#pragma once

#include "qel/gameplay/events/activity/rewards/gifts/ActivityFestivalWish.h"
#include "qel/gameplay/events/activity/view/screens/ActivityPopupMediator.h"

class DevelopSystem;

// The popup of the festival wish, with a row for each wrapped gift. Takes {`activityId`}.
class ActivityFestivalWishMediator : public ActivityPopupMediator<ActivityFestivalWish> {
 public:
  void onTouchMaskLayer() override {}

 protected:
  void setupView(const Value& data) override;

 private:
  bool isClaimOpen() const;
  void drawRows();
  Ref<Node> createRow(const Value& gift, int position);
  void tick();
  void onActionDone(const Event& event);

  Inject<DevelopSystem> _developSystem{this};
  int64_t _claimTime = 0;
  bool _isDrawnForClaim = false;
};
