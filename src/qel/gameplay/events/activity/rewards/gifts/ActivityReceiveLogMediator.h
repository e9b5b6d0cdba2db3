#pragma once

#include "qel/gameplay/events/activity/rewards/gifts/PhotoCollectionActivity.h"
#include "qel/gameplay/events/activity/view/screens/ActivityPopupMediator.h"

class ActivitySystem;
class DevelopSystem;

// The popup that shows the event's photos as pages of an album, from the first to the one that the player gets next.
// Takes {`activityId`}.
class ActivityReceiveLogMediator : public ActivityPopupMediator<PhotoCollectionActivity> {
 public:
  void onTouchMaskLayer() override {}

 protected:
  void setupView(const Value& data) override;

 private:
  void turnTo(int page);
  void drawPage();
  void drawPhoto(const PhotoCollectionActivity::Day& day);
  void drawStatus();
  void showCountdown();
  void tickCountdown();
  void writeLine(const char* path, const std::string& markup);
  void onClickReceive();
  void onReceived();

  Inject<ActivitySystem> _activitySystem{this};
  Inject<DevelopSystem> _developSystem{this};
  int _page = 1;
  bool _isClaiming = false;
};
