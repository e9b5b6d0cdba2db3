#pragma once

#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/challenges/tower/model/TowerRecords.h"
#include "qel/gameplay/challenges/tower/view/season/TowerScreen.h"

class DevelopSystem;
class LuaTableView;

// The screen with the season's achievements, a card for each phase, and a box with the rewards that earlier seasons
// have left.
class TowerAchievementMediator : public TowerScreen {
 public:
  void enterWithData(const Value& data) override;

 private:
  void readAchievements();
  void fillCard(Node* cell, int index);
  void placeRow();
  void onClickBox();
  void onClaimed(const Event& event);

  Inject<DevelopSystem> _developSystem{this};
  std::vector<TowerAchievement> _records;
  LuaTableView* _row = nullptr;
};

// The popup that takes all rewards which earlier seasons have left. Its data is {`rewardMap`: season to the ids of its
// phases with a reward to claim}.
class TowerAchieveOneKeyMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void fillRow(Node* row, int index);

  Inject<TowerSystem> _towerSystem{this};
  std::vector<Value> _phases;
};
