#pragma once

#include <vector>

#include "qel/assets/rows/Ground.h"
#include "qel/assets/widgets/BaseWidget.h"
#include "qel/assets/widgets/GoalRow.h"

class LuaTableView;

// Tasks or exchanges, as wide as the node (from 600); tests find a row as "main.tasks.list.0".
//
//   _tasks = bindWidget<GoalListWidget>("main.tasks");
//   _tasks->refresh({withTaskButton({.title = ..., .current = 2, .target = 5, .rewards = ...}, claim, go)});
class GoalListWidget : public BaseWidget {
 public:
  struct Options {
    std::string emptyText;
    Ground ground = Ground::kLight;
    // What can be claimed comes first, what is done last.
    bool sortsByState = false;
    // For what a feature adds to a row.
    Callback<void(Node* row, int index)> onFill;
  };
  GoalListWidget(Node* node, Options options);

  // The list stays where the player left it.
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
