#pragma once

#include <map>

#include "qel/gameplay/events/activity/model/BaseActivity.h"
#include "qel/gameplay/events/activity/model/ClubActivityTask.h"

// The event whose tasks the members of a club finish together, and each claims for himself.
class ClubBonusActivity : public BaseActivity {
 public:
  using BaseActivity::BaseActivity;
  using Tasks = std::vector<Ref<ClubActivityTask>>;

  void synchronize(const Value& data) override;

  const Tasks& getTaskList() const { return _taskList; }
  // The status last received of each; it outlives the list.
  const std::map<std::string, ActivityTaskStatus>& getTaskStatusMap() const { return _taskStatusMap; }
  ClubActivityTask* getActivityTaskById(std::string_view taskId) const;
  Tasks getSortActivityList() const;
  int getTaskCountByStatus(ActivityTaskStatus status) const;
  bool hasRewardToGet() const { return getTaskCountByStatus(ActivityTaskStatus::kFinishNotGet) > 0; }

  // The day's dot shows without a club too.
  bool hasRedPoint() const override;
  std::string_view getSwitch() const override { return "closeClubBonus"; }

 private:
  Tasks _taskList;
  std::map<std::string, ActivityTaskStatus> _taskStatusMap;
};
