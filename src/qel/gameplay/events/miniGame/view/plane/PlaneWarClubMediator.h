#pragma once

#include "qel/assets/widgets/RedPoint.h"
#include "qel/gameplay/events/miniGame/model/clubMiniGame/ClubPlaneGame.h"
#include "qel/gameplay/events/miniGame/view/plane/PlaneWarLobbyMediator.h"

// The lobby of the club's plane war.
class PlaneWarClubMediator : public PlaneWarLobbyMediator {
 public:
  void setupUIViewHierarchy(const Value& data) override;

 protected:
  void refreshPlays() override;
  void refreshScore() override { showScore(_record->getDailyHighScore(), {}); }
  void onClickBegin() override;
  void onClickAddTimes() override;
  void onClickRank() override;
  void onClickRule() override;
  void onClickReward() override;
  bool hasRewardRedPoint() const override;
  void requestResult(const Value& endData) override;
  int64_t getBestBeforeRun() const override { return _record->getBestAtBegin(); }

 private:
  void onClubResult(const Event& event);
  void onDayReset();
  void refreshBeginRedPoint() { _beginRedPoint->refresh(); }

  ClubPlaneGame* _record = nullptr;
  RedPoint* _beginRedPoint = nullptr;
};
