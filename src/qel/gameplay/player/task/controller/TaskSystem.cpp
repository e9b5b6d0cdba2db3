#include "qel/gameplay/player/task/controller/TaskSystem.h"

#include <algorithm>

#include "qel/base/config/ConfigReader.h"
#include "qel/base/systems/Conditionkeeper.h"
#include "qel/base/systems/RewardSystem.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/task/TaskEvents.h"
#include "vosk/Injector.h"

namespace {

constexpr std::string_view kLiveness = "IR_Activity";

}  // namespace

void TaskSystem::userInject() {
  getInjector()->getInstance<Conditionkeeper>()->registerConditionValueFunc(
      "unfinishedDailyTask",
      [tasks = _tasks](const std::string&) -> Value { return tasks->getUnFinishedDailyTaskCount(); });
}

int64_t TaskSystem::getLiveness() const { return _bagSystem->getItemCount(kLiveness); }

std::vector<LivenessBox> TaskSystem::getLivenessBoxes() const {
  std::vector<LivenessBox> boxes;
  const Value& records = ConfigReader::getDataTable("TaskBox");
  for (const auto& [id, record] : records.entries()) {
    const int64_t needed = record["Id"].asInt();
    boxes.push_back({needed, record["Reward"].asText(), getLiveness() >= needed, _takenBoxes.contains(needed)});
  }
  std::sort(boxes.begin(), boxes.end(), [](const auto& a, const auto& b) { return a.liveness < b.liveness; });
  return boxes;
}

bool TaskSystem::hasTaskRedPoint() const {
  const auto boxes = getLivenessBoxes();
  return _tasks->hasReward(TaskType::kDaily) ||
         std::any_of(boxes.begin(), boxes.end(), [](const LivenessBox& box) { return box.canTake(); });
}

void TaskSystem::tryEnterTaskView(const Value& data) { dispatch(PopupEvent("taskView", data)); }

void TaskSystem::requestTaskReward(const Value& params, Callback<void(const Value&)> callback) {
  getService()->requestTaskReward(params, true, onSuccess([this, callback](const Value& data) {
                                    onRewarded(EVT_TASK_REWARD_SUCC, data, callback);
                                  }));
}

void TaskSystem::requestBoxReward(int64_t liveness, Callback<void(const Value&)> callback) {
  getService()->requestBoxReward(
      Value::map({{"liveness", liveness}}), true,
      onSuccess([this, callback](const Value& data) { onRewarded(EVT_BOX_REWARD_SUCC, data, callback); }));
}

void TaskSystem::takeAll(TaskType type, const Value& taken) {
  // If the server refuses a request, the rest is left. What was taken before is shown.
  const ResponseCallback goOn = whileAlive([this, type, taken](const Response& response) {
    response.isSuccess() ? takeAll(type, Value(taken).add(response.data["rewards"])) : showTaken(taken);
  });
  for (const Ref<Task>& task : _tasks->getTaskListByType(type))
    if (task->getStatus() == TaskStatus::kFinishNotGet)
      return getService()->requestTaskReward(Value::map({{"taskId", task->getId()}}), true, goOn);
  if (type == TaskType::kDaily)
    for (const LivenessBox& box : getLivenessBoxes())
      if (box.canTake()) return getService()->requestBoxReward(Value::map({{"liveness", box.liveness}}), true, goOn);
  showTaken(taken);
}

void TaskSystem::showTaken(const Value& taken) {
  if (!taken.empty())
    onRewarded(EVT_TASK_REWARD_SUCC, Value::map({{"rewards", RewardSystem::mergeRewards(taken)}}), {});
}

void TaskSystem::onRewarded(EventType type, const Value& data, const Callback<void(const Value&)>& callback) {
  callback(data);
  dispatch(Event(type, Value::map({{"response", data["rewards"]}})));
  if (_developSystem->getLevelupBackup()) dispatch(Event(EVT_TASK_TRIGGER_PLAYER_LEVELUP));
}

void TaskSystem::doReset(std::string_view, const Value&, const Value&) { dispatch(Event(EVT_TASK_REFRESHVIEW)); }

void TaskSystem::syncLogin(std::string_view part, const Value& data) {
  syncDiff(part, data);
  _hasNewFlowerTask = false;
}

void TaskSystem::syncDiff(std::string_view part, const Value& data) {
  if (part == "player.takenTaskBoxes") {
    _takenBoxes.clear();
    for (const Value& liveness : data.items()) _takenBoxes.insert(liveness.asInt());
  } else if (part == "player.taskCenter") {
    const size_t before = _tasks->getTaskListByType(TaskType::kFlower).size();
    _tasks->synchronize(data);
    _hasNewFlowerTask = _hasNewFlowerTask || _tasks->getTaskListByType(TaskType::kFlower).size() > before;
  }
  dispatch(Event(EVT_TASK_REFRESHVIEW));
}

void TaskSystem::syncDel(std::string_view, const Value& data) { _tasks->updateDelTasks(data); }
