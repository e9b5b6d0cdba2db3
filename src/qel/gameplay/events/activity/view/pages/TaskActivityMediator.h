#pragma once

#include "qel/gameplay/events/activity/model/ActivityTask.h"
#include "qel/gameplay/events/activity/view/pages/ListActivityMediator.h"

// The page of a `TaskActivity`, looped or not.
class TaskActivityMediator : public ListActivityMediator {
 protected:
  float getRowHeight() const override { return 120; }
  size_t getRowCount() const override { return _tasks.size(); }
  void fillRow(Node* cell, size_t index) override;
  void readRows() override;
  bool keepsOffsetAfterClaim() const override { return false; }

 private:
  void showLoops();

  std::vector<Ref<ActivityTask>> _tasks;
};
