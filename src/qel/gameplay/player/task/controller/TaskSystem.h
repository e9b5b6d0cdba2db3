#pragma once

#include <set>

#include "qel/gameplay/player/task/model/TaskListModel.h"
#include "qel/gameplay/player/task/service/TaskService.h"
#include "vosk/Facade.h"

class BagSystem;
class DevelopSystem;

// One of the day's chests. The player can take it once they have enough activity.
struct LivenessBox {
  // The activity that the chest needs.
  int64_t liveness = 0;
  std::string rewardId;
  bool isReached = false, isTaken = false;
  bool canTake() const { return isReached && !isTaken; }
};

// The player's tasks and their rewards: the daily ones, and the flower tasks, which can be done only once. Other
// features keep their tasks here, too.
class TaskSystem : public Facade<TaskService> {
 public:
  TaskListModel* getTaskListModel() const { return _tasks.get(); }

  // Returns the player's activity of today. Tasks give it.
  int64_t getLiveness() const;
  std::vector<LivenessBox> getLivenessBoxes() const;

  bool hasTaskRedPoint() const;
  bool hasFlowerRedPoint() const { return _tasks->hasReward(TaskType::kFlower); }
  // True if new flower tasks have come since the login and the player hasn't looked at them yet.
  bool hasFlowerNewMark() const { return _hasNewFlowerTask; }
  void cleanFlowerNewMark() { _hasNewFlowerTask = false; }

  // Opens the popup of tasks. `data` may be {`tabType`: 1} for the flower tasks.
  void tryEnterTaskView(const Value& data = {});
  // Takes a task's reward. `params` are {`taskId`}. The callback gets {`rewards`}, and EVT_TASK_REWARD_SUCC tells
  // everybody else.
  void requestTaskReward(const Value& params, Callback<void(const Value& data)> callback = {});
  void requestBoxReward(int64_t liveness, Callback<void(const Value& data)> callback = {});

  bool canTakeAny(TaskType type) const {
    return type == TaskType::kDaily ? hasTaskRedPoint() : _tasks->hasReward(type);
  }
  // Takes all rewards of the list, and the day's chests if it is the daily list, by one request after another. Then
  // shows all of it together. `taken` is what it has so far; callers leave it out.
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
