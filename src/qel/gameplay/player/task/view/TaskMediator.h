#pragma once

#include <vector>

#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/player/task/model/TaskListModel.h"

class BoxTrackWidget;
class DevelopSystem;
class LuaTableView;
class TabBtnWidget;
class TaskSystem;

// The popup of tasks: what to do and what it brings, with the day's chests above. Opens with {`tabType`: 1 for the
// flower tasks, which can be done only once}.
class TaskMediator : public QelPopupViewMediator {
 public:
  void onRegister() override;
  void enterWithData(const Value& data) override;

 private:
  void refresh();
  void showTab(TaskType type);
  void showBoxes();
  void fillRow(Node* row, const Task& task);
  void onClickBox(size_t step);
  void showRewards(const Event& event);

  Inject<DevelopSystem> _developSystem{this};
  Inject<TaskSystem> _taskSystem{this};
  BoxTrackWidget* _boxes = nullptr;
  TabBtnWidget* _tabs = nullptr;
  LuaTableView* _list = nullptr;
  TaskType _type = TaskType::kDaily;
  std::vector<Ref<Task>> _tasks;
};
