#pragma once

#include <set>

#include "qel/gameplay/player/task/model/TaskListModel.h"
#include "qel/gameplay/player/task/service/TaskService.h"
#include "vosk/Facade.h"

class BagSystem;
class DevelopSystem;

// A chest of the day that opens with enough activity.
struct LivenessBox {
  int64_t liveness = 0;
  std::string rewardId;
  bool isReached = false, isTaken = false;
  bool canTake() const { return isReached && !isTaken; }
};

// The player's tasks and their rewards, for all features that have some.
class TaskSystem : public Facade<TaskService> {
 public:
  TaskListModel* getTaskListModel() const { return _tasks.get(); }

  // Activity of today; tasks give it.
  int64_t getLiveness() const;
  std::vector<LivenessBox> getLivenessBoxes() const;

  bool hasTaskRedPoint() const;
  bool hasFlowerRedPoint() const { return _tasks->hasReward(TaskType::kFlower); }
  // New flower tasks came since the player last looked.
  bool hasFlowerNewMark() const { return _hasNewFlowerTask; }
  void cleanFlowerNewMark() { _hasNewFlowerTask = false; }

  // {`tabType`: 1 for the flower tasks}
  void tryEnterTaskView(const Value& data = {});
  // {`taskId`}. The callback gets {`rewards`}; others hear EVT_TASK_REWARD_SUCC.
  void requestTaskReward(const Value& params, Callback<void(const Value& data)> callback = {});
  void requestBoxReward(int64_t liveness, Callback<void(const Value& data)> callback = {});

  // All that is done in the list, for the daily ones with the chests: one after another, shown together.
  bool canTakeAny(TaskType type) const {
    return type == TaskType::kDaily ? hasTaskRedPoint() : _tasks->hasReward(type);
  }
  void takeAll(TaskType type, const Value& taken = Value::list());

  bool hasRedPoint() override { return hasTaskRedPoint() || hasFlowerRedPoint(); }
  void doReset(std::string_view resetId, const Value& value, const Value& data) override;
  void syncLogin(std::string_view part, const Value& data) override;
  void syncDiff(std::string_view part, const Value& data) override;
  void syncDel(std::string_view part, const Value& data) override;

 protected:
  void userInject() override;

 private:
  void showTaken(const Value& taken);
  void onRewarded(EventType type, const Value& data, const Callback<void(const Value&)>& callback);

  Inject<BagSystem> _bagSystem{this};
  Inject<DevelopSystem> _developSystem{this};
  Ref<TaskListModel> _tasks = make<TaskListModel>();
  std::set<int64_t> _takenBoxes;
  bool _hasNewFlowerTask = false;
};
