#pragma once

#include <map>

#include "qel/gameplay/events/activity/model/BaseActivity.h"
#include "qel/gameplay/events/activity/model/ClubActivityTask.h"

// The event "club bonus". The members of a club finish its tasks together, and each member claims the rewards for
// themselves.
class ClubBonusActivity : public BaseActivity {
 public:
  using BaseActivity::BaseActivity;
  using Tasks = std::vector<Ref<ClubActivityTask>>;

  void synchronize(const Value& data) override;

  const Tasks& getTaskList() const { return _taskList; }
  // The status of each task as last received. A new list of tasks doesn't clear it.
  const std::map<std::string, ActivityTaskStatus>& getTaskStatusMap() const { return _taskStatusMap; }
  ClubActivityTask* getActivityTaskById(std::string_view taskId) const;
  Tasks getSortActivityList() const;
  int getTaskCountByStatus(ActivityTaskStatus status) const;
  bool hasRewardToGet() const { return getTaskCountByStatus(ActivityTaskStatus::kFinishNotGet) > 0; }

  // True if the player is in a club and can take the reward of a task.
  bool hasRedPoint() const override;
  std::string_view getSwitch() const override { return "closeClubBonus"; }

 private:
  Tasks _taskList;
  std::map<std::string, ActivityTaskStatus> _taskStatusMap;
};
