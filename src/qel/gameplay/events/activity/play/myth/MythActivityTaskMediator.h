#pragma once

#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/gameplay/events/activity/play/myth/MythActivity.h"

class ActivitySystem;
class LuaTableView;
class MythActivityTaskCell;
namespace story {
class StoryDirector;
}

// A list of the contest's tasks, as a page of its main screen.
class MythActivityTaskMediator : public QelAreaViewMediator {
 public:
  // The number of the tab with the player's own tasks. The tab before it has those of the club.
  static constexpr int kOwnTab = 3;

  void enterWithData(const std::string& activityId, const std::string& childId);
  void refreshView(int viewTag);
  void hideTableView() { getView()->setVisible(false); }
  void refreshAllCell();
  void refreshCellByTaskId(const std::string& taskId);

 private:
  using QelAreaViewMediator::enterWithData;
  const BaseActivity* findList() const;
  void createTableView();
  void fillCell(Node* cell, int index);
  int findFocusTask() const;
  void onSecond();
  void onTouchClaim(Node*, TouchEventType type, const ClubActivityTask& task);

  Inject<ActivitySystem> _activitySystem{this};
  Inject<story::StoryDirector> _storyDirector{this};
  std::string _activityId, _childId;
  std::vector<Ref<ClubActivityTask>> _tasks;
  int _viewTag = 0, _secondsSinceRefresh = 0;
  LuaTableView* _table = nullptr;
  std::map<Node*, MythActivityTaskCell*> _cells;
  float _offsetAtTouch = 0;
};
