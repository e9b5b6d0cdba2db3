#pragma once

#include "qel/gameplay/events/miniGame/model/MiniGameActivity.h"
#include "qel/gameplay/events/miniGame/view/plane/PlaneWarLobbyMediator.h"

// The lobby of the plane war's event.
class PlaneWarActivityMediator : public PlaneWarLobbyMediator {
 public:
  void setupUIViewHierarchy(const Value& data) override;

 protected:
  void refreshPlays() override;
  void refreshScore() override { showScore(_activity->getHightScore(), _activity->getRewardList()); }
  void onClickBegin() override;
  void onClickAddTimes() override;
  void onClickRank() override;
  void onClickRule() override;
  void onClickReward() override;
  bool hasRewardRedPoint() const override { return _activity->hasRewardRedPoint(); }
  void requestResult(const Value& endData) override;
  int64_t getBestBeforeRun() const override { return _activity->getHistoryHighestScore(); }
  void leave() override { dismiss(); }

 private:
  void begin();
  Value describeOffer() const {
    return Value::map({{"cost", _activity->getCost()}, {"activityId", _activity->getId()}});
  }
  void onEventClosed(const Event& event);

  Ref<MiniGameActivity> _activity;
};
