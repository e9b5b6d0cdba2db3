#pragma once

#include "qel/gameplay/clubs/club/view/ClubRoomMediator.h"

class ClubPracticeOthersWidget;
class DevelopSystem;
class LuaTableView;
class TabBtnWidget;

// The club's gym: the player's own training spots, and the panel from which the player boosts the heroes of other
// members.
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
  // The rows of the table "ClubTrainSpot", the open spots first.
  std::vector<Value> _rows;
  TabBtnWidget* _tabs = nullptr;
  LuaTableView* _table = nullptr;
  ClubPracticeOthersWidget* _others = nullptr;
};
