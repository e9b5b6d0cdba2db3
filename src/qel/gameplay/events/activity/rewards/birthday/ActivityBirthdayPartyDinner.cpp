#include "qel/gameplay/events/activity/rewards/birthday/ActivityBirthdayPartyDinner.h"

#include "engine/files/UserDefaults.h"
#include "foundation/TimeUtil.h"
#include "qel/assets/widgets/GoalRow.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"

GoalRow PartyTask::describe() const {
  const Value& row = ConfigReader::getRecordById("ActivityTask", taskId);
  return {.title = Strings::get(row["Name"].text(), {{"target", targetValue}}),
          .current = currentValue,
          .target = targetValue,
          .rewards = row["Reward"],
          .isMain = taskStatus == ActivityTaskStatus::kFinishNotGet,
          .isDone = taskStatus == ActivityTaskStatus::kGet};
}

void ActivityBirthdayPartyDinner::synchronize(const Value& data) {
  BaseActivity::synchronize(data);
  updateTableDataAuto(_serverTask, data["serverTask"]);
  updateTableDataAuto(_progressTask, data["progressTask"]);
  updateTableDataAuto(_loginTask, data["loginTask"]);
  _selfProgress = data["selfProgress"].asInt(_selfProgress);
  if (data["allFinished"].isOn()) _allFinished = true;
}

void ActivityBirthdayPartyDinner::updateTableDataAuto(Value& target, const Value& data) {
  for (const Value& key : data["unset"].items()) target.erase(key.asText());
  for (const auto& [key, value] : data.entries()) {
    if (key == "unset") continue;
    if (!value.isMap()) {
      target.set(key, value);
      continue;
    }
    if (!target[key].isMap()) target.set(key, Value::map());
    updateTableDataAuto(target.edit(key), value);
  }
}

std::vector<PartyTask> ActivityBirthdayPartyDinner::list(const Value& tasks, const char* setting) const {
  std::vector<PartyTask> listed;
  for (const Value& id : getActivityConfig()[setting].items()) {
    const Value& task = tasks[id.text()];
    if (!task) continue;
    const Value& value = task["taskValues"][task["taskValues"].size() - 1];
    listed.push_back({id.asText(), static_cast<ActivityTaskStatus>(std::clamp(task["taskStatus"].asInt32(), 0, 2)),
                      value["currentValue"].asInt(), value["targetValue"].asInt()});
  }
  return listed;
}

std::vector<PartyTask> ActivityBirthdayPartyDinner::sortForDisplay(std::vector<PartyTask> tasks) {
  std::ranges::stable_sort(
      tasks, {}, [](const PartyTask& task) { return kTaskStatusPriorityMap[static_cast<size_t>(task.taskStatus)]; });
  return tasks;
}

std::vector<PartyTask> ActivityBirthdayPartyDinner::getRewardList(bool inStepOrder) const {
  std::vector<PartyTask> steps = list(_progressTask, "Progress_Task");
  return inStepOrder ? steps : sortForDisplay(std::move(steps));
}

ActivityBirthdayPartyDinner::Progress ActivityBirthdayPartyDinner::getProgressNum() const {
  const std::vector<PartyTask> steps = getRewardList(true);
  if (steps.empty()) return {};
  for (const PartyTask& step : steps)
    if (step.targetValue > _selfProgress) return {_selfProgress, step.targetValue, step.taskId};
  _selfProgress = steps.back().targetValue;
  return {_selfProgress, _selfProgress, steps.back().taskId};
}

std::string ActivityBirthdayPartyDinner::getPartyItem() const {
  const Value& items = getActivityConfig()["ActivityConfig"]["Thanksgiving_Progress"];
  for (const Value& item : items.items())
    if (_bagSystem->getItemCount(item["Thanksgiving_Item"].text()) > 0) return item["Thanksgiving_Item"].asText();
  return items[0]["Thanksgiving_Item"].asText();
}

bool ActivityBirthdayPartyDinner::hasClaimable(const Value& tasks) {
  return std::ranges::any_of(tasks.entries(), [](const Value::Entry& task) {
    return task.value["taskStatus"] == ActivityTaskStatus::kFinishNotGet;
  });
}

bool ActivityBirthdayPartyDinner::hasItemRedpoint() const {
  const Progress progress = getProgressNum();
  return progress.own < progress.target && _bagSystem->getItemCount(getPartyItem()) > 0;
}

bool ActivityBirthdayPartyDinner::hasTimeRedpoint(std::string_view key, int64_t nowMs) {
  const std::string stored = UserDefaults::getText(key);
  return stored.empty() || !TimeUtil::isSameDay(Value(stored).asInt() / 1000, nowMs / 1000, kGameDay);
}

int64_t ActivityBirthdayPartyDinner::getGetRewardTime() const {
  return TimeUtil::remoteTime(TimeUtil::parseDateTime(getActivityConfig()["ReceiveRewardStart"].text()));
}
