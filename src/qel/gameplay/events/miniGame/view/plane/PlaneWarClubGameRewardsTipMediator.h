#pragma once

#include <string>
#include <vector>

#include "engine/nodes/Node.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/events/miniGame/model/clubMiniGame/ClubPlaneGameTask.h"

class DevelopSystem;
class MiniGameSystem;
class TaskSystem;

class PlaneWarSystem;

// The popup with the week of the club's plane war: the rewards along the total score, and the tasks.
class PlaneWarClubGameRewardsTipMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void buildThresholds();
  void showThresholds();
  void claimThreshold(int64_t score);
  void sortTasks();
  void fillTaskRow(Node* row, const ClubPlaneGameTask& task);
  void claimTask(const std::string& taskId);
  void showTasksAnew();
  void onDayReset();

  Inject<DevelopSystem> _developSystem{this};
  Inject<MiniGameSystem> _miniGameSystem{this};
  Inject<TaskSystem> _taskSystem{this};
  PlaneWarSystem* _system = nullptr;
  std::vector<ClubPlaneGameTask> _tasks;
  LuaTableView* _table = nullptr;
};
