#pragma once

#include "qel/gameplay/clubs/club/bonus/ClubBonusActivity.h"
#include "qel/gameplay/events/activity/view/pages/BaseActivityMediator.h"

class ActivityClubTaskCellWidget;
class ClubSystem;
class LuaTableView;

// The page of the club bonus in the event hub: the event's head with the club's name, and below it the tasks. Tests
// find the first task as "main.page.main.list.table.1".
class ClubBonusActivityMediator : public BaseActivityMediator {
 public:
  static constexpr const char* kLayout = "asset/ui/activity/list_page.csb";

  void setupView(const Setup& setup) override;
  void resume() override;
  // Makes the next reload keep the list's scroll position.
  void setNotOffset() { _keepsOffset = true; }

 private:
  void buildHead();
  void showClub();
  Size getCellSize(int index);
  Ref<Node> provideCell(const Ref<Node>& used, int index);
  void reload();
  void onActionDone(const Event& event);

  Inject<ClubSystem> _clubSystem{this};
  ClubBonusActivity::Tasks _tasks;
  Ref<Node> _head;
  LuaTableView* _table = nullptr;
  std::vector<ActivityClubTaskCellWidget*> _rows;
  bool _keepsOffset = false;
};
