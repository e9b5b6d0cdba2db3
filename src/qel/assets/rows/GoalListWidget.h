#pragma once

#include <vector>

#include "qel/assets/rows/Ground.h"
#include "qel/assets/widgets/BaseWidget.h"
#include "qel/assets/widgets/GoalRow.h"

class LuaTableView;

// A list of tasks or exchanges. It is as wide as its node, which needs at least 600 points. Tests find a row as
// "main.tasks.list.0".
//
//   _tasks = bindWidget<GoalListWidget>("main.tasks");
//   _tasks->refresh({withTaskButton({.title = ..., .current = 2, .target = 5, .rewards = ...}, claim, go)});
class GoalListWidget : public BaseWidget {
 public:
  struct Options {
    std::string emptyText;
    Ground ground = Ground::kLight;
    // True to put what can be claimed first, and what is done last.
    bool sortsByState = false;
    // Called after a row was filled, for what a feature adds to it.
    Callback<void(Node* row, int index)> onFill;
  };
  GoalListWidget(Node* node, Options options);

  // Shows these goals. The list stays where the player has scrolled it.
  void refresh(std::vector<GoalRow> goals);
  LuaTableView* getTable() const { return _table; }

 protected:
  void userInject() override;

 private:
  void fillRow(Node* row, int index);
  void onPlayerChanged();

  Options _options;
  std::vector<GoalRow> _goals;
  LuaTableView* _table;
};
