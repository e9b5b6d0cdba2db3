#pragma once

#include "qel/gameplay/clubs/club/view/ClubRoomMediator.h"

class ClubPracticeOthersWidget;
class DevelopSystem;
class LuaTableView;
class TabBtnWidget;

// The club's gym: the player's own spots, and the panel from which he boosts others.
class ClubPracticeMediator : public ClubRoomMediator {
 public:
  void setupUIViewHierarchy(const Value& data) override;

 private:
  enum Tab { kOwn = 1, kOthers };

  void showTab(int tab);
  void showSpots();
  void fillSpot(Node* cell, int index);
  void showLockedSpot(Node* cell, const Value& row);
  void askToOpen(const Value& row);
  void chooseTrainee(const std::string& spotId);
  void reloadOthers();

  Inject<DevelopSystem> _developSystem{this};
  // The rows of "ClubTrainSpot", the open ones first.
  std::vector<Value> _rows;
  TabBtnWidget* _tabs = nullptr;
  LuaTableView* _table = nullptr;
  ClubPracticeOthersWidget* _others = nullptr;
};
