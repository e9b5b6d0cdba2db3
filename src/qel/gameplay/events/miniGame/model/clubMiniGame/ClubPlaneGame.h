#pragma once

#include "foundation/Value.h"
#include "qel/gameplay/events/miniGame/model/clubMiniGame/BasicClubGame.h"
#include "qel/gameplay/events/miniGame/model/clubMiniGame/ClubPlaneGameScoreList.h"
#include "qel/gameplay/events/miniGame/model/clubMiniGame/ClubPlaneGameTaskList.h"

// The club's plane war also has a weekly total, with rewards along it, and tasks.
class ClubPlaneGame : public BasicClubGame {
 public:
  using BasicClubGame::BasicClubGame;

  void synchronize(const Value& data) override {
    BasicClubGame::synchronize(data);
    _weeklyTotalScore = data["weeklyTotalScore"].asInt(_weeklyTotalScore);
    mergeAmounts(_weeklyRewardedScore, data["weeklyRewardedScore"]);
  }

  int64_t getWeeklyTotalScore() const { return _weeklyTotalScore; }
  // Its keys are the thresholds that were claimed.
  const Value& getWeeklyRewardedScore() const { return _weeklyRewardedScore; }
  ClubPlaneGameTaskList& getTaskList() { return _taskList; }
  const ClubPlaneGameScoreList& getScoreList() const { return _scoreList; }

 private:
  int64_t _weeklyTotalScore = 0;
  Value _weeklyRewardedScore = Value::map();
  ClubPlaneGameTaskList _taskList;
  ClubPlaneGameScoreList _scoreList;
};
