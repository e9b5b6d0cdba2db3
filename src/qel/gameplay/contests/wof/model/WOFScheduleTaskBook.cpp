#include "qel/gameplay/contests/wof/model/WOFScheduleTaskBook.h"

Ref<WOFScheduleTask> WOFScheduleTaskBook::createScheduleTask(int type, const std::string& id) {
  if (type < static_cast<int>(WOFScheduleTaskType::kExpedition) ||
      type > static_cast<int>(WOFScheduleTaskType::kBuildFort))
    return {};
  return make<WOFScheduleTask>(static_cast<WOFScheduleTaskType>(type), id);
}

void WOFScheduleTaskBook::sync(const Value& data) {
  for (const auto& [id, entry] : data.entries()) {
    const Ref<WOFScheduleTask> task =
        _taskMap.contains(id) ? _taskMap[id] : createScheduleTask(entry["schType"].asInt32(), id);
    if (!task) continue;
    _taskMap[id] = task;
    task->sync(entry);
  }
}

void WOFScheduleTaskBook::syncDel(const Value& data) {
  for (const auto& [id, entry] : data.entries()) _taskMap.erase(id);
}

WOFScheduleTaskBook::Tasks WOFScheduleTaskBook::getScheduleTasksByType(WOFScheduleTaskType type) const {
  Tasks tasks = _taskMap;
  std::erase_if(tasks, [type](const auto& entry) { return entry.second->getType() != type; });
  return tasks;
}

const WOFScheduleTask* WOFScheduleTaskBook::getScheduleTaskById(const std::string& id) const {
  return findFirst([&](const WOFScheduleTask& task) { return task.getId() == id; });
}

const WOFScheduleTask* WOFScheduleTaskBook::getScheduleTasksByTypeAndHeroId(WOFScheduleTaskType type,
                                                                            const std::string& heroId) const {
  return findFirst([&](const WOFScheduleTask& task) { return task.getType() == type && task.getHeroId() == heroId; });
}

const WOFScheduleTask* WOFScheduleTaskBook::getScheduleArmyTaskByTeamIndex(int teamIndex) const {
  return findFirst([&](const WOFScheduleTask& task) {
    return task.getTeamIndex() == teamIndex &&
           (task.isRecallable() || task.getType() == WOFScheduleTaskType::kExpeditionBack);
  });
}

const WOFScheduleTask* WOFScheduleTaskBook::getTechTaskByTechId(const std::string& techId) const {
  return findFirst([&](const WOFScheduleTask& task) {
    return task.getType() == WOFScheduleTaskType::kTech && task.getTechId() == techId;
  });
}

const WOFScheduleTask* WOFScheduleTaskBook::getMaxLeftTimeCureTaskByTeamIndex(int teamIndex) const {
  const WOFScheduleTask* latest = nullptr;
  for (const auto& [id, task] : getScheduleTasksByType(WOFScheduleTaskType::kCure))
    if (task->getTeamIndex() == teamIndex && task->getEndTime() > (latest ? latest->getEndTime() : 0))
      latest = task.get();
  return latest;
}

const WOFScheduleTask* WOFScheduleTaskBook::getTaskByPos(WOFScheduleTaskType type, WOFCell pos) const {
  return findFirst([&](const WOFScheduleTask& task) { return task.getType() == type && task.getPos() == pos; });
}
