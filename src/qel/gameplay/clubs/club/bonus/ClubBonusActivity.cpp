#include "qel/gameplay/clubs/club/bonus/ClubBonusActivity.h"

#include <algorithm>

#include "qel/base/config/ConfigReader.h"
#include "qel/gameplay/clubs/club/model/Club.h"
#include "qel/gameplay/player/develop/model/Player.h"

void ClubBonusActivity::synchronize(const Value& data) {
  if (!data) return;
  BaseActivity::synchronize(data);
  if (data.has("taskData")) _taskList.clear();
  for (const auto& [id, value] : data["taskData"].entries()) {
    if (!ConfigReader::getRecordById("ClubTask", id)) continue;
    _taskList.push_back(make<ClubActivityTask>(id));
    _taskList.back()->synchronize(value);
  }
  for (const auto& [id, status] : data["tasks"].entries())
    _taskStatusMap[id] = static_cast<ActivityTaskStatus>(std::clamp(status.asInt32(), 0, 2));
  for (const Ref<ClubActivityTask>& task : _taskList) {
    const auto known = _taskStatusMap.find(task->getId());
    task->setStatus(known == _taskStatusMap.end() ? ActivityTaskStatus::kGet : known->second);
  }
}

ClubActivityTask* ClubBonusActivity::getActivityTaskById(std::string_view taskId) const {
  const auto found = std::ranges::find_if(_taskList, [&](const auto& task) { return task->getId() == taskId; });
  return found == _taskList.end() ? nullptr : found->get();
}

ClubBonusActivity::Tasks ClubBonusActivity::getSortActivityList() const {
  Tasks sorted = _taskList;
  std::ranges::sort(sorted, ActivityTask::comesBefore);
  return sorted;
}

int ClubBonusActivity::getTaskCountByStatus(ActivityTaskStatus status) const {
  return static_cast<int>(
      std::ranges::count_if(_taskList, [&](const auto& task) { return task->getStatus() == status; }));
}

bool ClubBonusActivity::hasRedPoint() const {
  return !getPlayer()->getClub()->getInfo().getClubId().empty() && hasRewardToGet();
}
