#pragma once

#include "foundation/Value.h"
#include "qel/gameplay/events/miniGame/model/clubMiniGame/BasicClubGame.h"
#include "qel/gameplay/events/miniGame/model/clubMiniGame/ClubPlaneGameScoreList.h"
#include "qel/gameplay/events/miniGame/model/clubMiniGame/ClubPlaneGameTaskList.h"

// The club's plane war. It also has tasks, and a weekly total score with rewards along it.
class ClubPlaneGame : public BasicClubGame {
 public:
  using BasicClubGame::BasicClubGame;

  void synchronize(const Value& data) override {
    BasicClubGame::synchronize(data);
    _weeklyTotalScore = data["weeklyTotalScore"].asInt(_weeklyTotalScore);
    mergeAmounts(_weeklyRewardedScore, data["weeklyRewardedScore"]);
  }

  int64_t getWeeklyTotalScore() const { return _weeklyTotalScore; }
  // Returns a map whose keys are the total scores with claimed rewards.
  const Value& getWeeklyRewardedScore() const { return _weeklyRewardedScore; }
  ClubPlaneGameTaskList& getTaskList() { return _taskList; }
  const ClubPlaneGameScoreList& getScoreList() const { return _scoreList; }

 private:
  int64_t _weeklyTotalScore = 0;
  Value _weeklyRewardedScore = Value::map();
  ClubPlaneGameTaskList _taskList;
  ClubPlaneGameScoreList _scoreList;
};
