#pragma once

#include "qel/gameplay/events/activity/rewards/medal/MedalActivity.h"
#include "qel/gameplay/events/activity/view/screens/ActivityAreaMediator.h"

class GoalListWidget;
class LuaTableView;
struct GoalRow;

// The screen of the season medal: boards that advertise rewards at the left, the levels as a sideways list, and a tab
// for each list of tasks.
class MedalMediator : public ActivityAreaMediator {
 public:
  MedalMediator() : ActivityAreaMediator({MedalActivity::kType}) {}

 protected:
  void setupView() override;

 private:
  MedalActivity& getMedal() const { return getActivity<MedalActivity>(); }
  enum Tab { kLevels = 1, kDaily, kWeekly };
  void bindTabs();
  void bindLevels();
  void refresh();
  void showStanding();
  void showBoard();
  void showTab();
  void fillLevel(Node* cell, int level);
  void fillPrize(Node* prize, int level, int type);
  GoalRow describeTask(const Ref<ActivityTask>& task);
  bool canSwap(const ActivityTask& task) const;
  void onClickPrize(int level, int type);
  void onClickBuyLevel();
  void onClickSwap(const ActivityTask& task);
  void showOffers();

  LuaTableView* _levels = nullptr;
  GoalListWidget* _taskList = nullptr;
  MedalActivity::Tasks _tasks;
  int _tab = kLevels;
  size_t _board = 0;
};
