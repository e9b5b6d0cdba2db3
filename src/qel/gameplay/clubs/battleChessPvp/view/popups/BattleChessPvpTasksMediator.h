#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class DevelopSystem;
class GoalListWidget;
class TaskSystem;

// The season's tasks.
class BattleChessPvpTasksMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void refreshView();
  void claim(const std::string& taskId);

  Inject<TaskSystem> _taskSystem{this};
  Inject<DevelopSystem> _developSystem{this};
  GoalListWidget* _rows = nullptr;
};
