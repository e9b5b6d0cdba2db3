#pragma once

#include "qel/gameplay/events/activity/model/ActivityTask.h"
#include "qel/gameplay/events/activity/model/BaseActivity.h"

// An event with a list of tasks, each with a reward to claim.
class TaskActivity : public BaseActivity {
 public:
  using BaseActivity::BaseActivity;
  void synchronize(const Value& data) override;

  const std::vector<Ref<ActivityTask>>& getTaskList() const { return _taskList; }
  std::vector<Ref<ActivityTask>> getSortActivityList() const;
  ActivityTask* getActivityTaskById(std::string_view taskId) const;
  int getTaskCountByStatus(ActivityTaskStatus status) const;

  bool hasRewardToGet() const { return getTaskCountByStatus(ActivityTaskStatus::kFinishNotGet) > 0; }
  bool hasRedPoint() const override { return hasRewardToGet(); }

 private:
  std::vector<Ref<ActivityTask>> _taskList;
};
