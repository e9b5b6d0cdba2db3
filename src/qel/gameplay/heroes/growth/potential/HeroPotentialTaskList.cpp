#include "qel/gameplay/heroes/growth/potential/HeroPotentialTaskList.h"

void HeroPotentialTaskList::synchronize(const Value& data) {
  for (const auto& [id, record] : data.entries()) {
    Ref<HeroPotentialTask>& task = _taskMap[id];
    if (!task) task = make<HeroPotentialTask>();
    task->synchronize(record);
  }
}

void HeroPotentialTaskList::syncFinishData(const Value& data) {
  for (const Value& id : data.items()) _taskMap.erase(id.asText());
  for (const auto& [key, id] : data.entries()) _taskMap.erase(id.asText());
}

const HeroPotentialTask* HeroPotentialTaskList::getConditionById(std::string_view id) const {
  const auto found = _taskMap.find(id);
  return found == _taskMap.end() ? nullptr : found->second.get();
}
