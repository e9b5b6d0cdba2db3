#pragma once

#include <map>
#include <string>

#include "foundation/Value.h"
#include "qel/gameplay/contests/wof/model/WOFScheduleTask.h"
#include "qel/rules/wof/WOFCell.h"
#include "qel/rules/wof/WOFKinds.h"

// The running tasks by id. Methods that search for one task return null if there is none.
class WOFScheduleTaskBook {
 public:
  using Tasks = std::map<std::string, Ref<WOFScheduleTask>>;

  // Returns null for an unknown type.
  static Ref<WOFScheduleTask> createScheduleTask(int type, const std::string& id);
  void sync(const Value& data);
  void syncDel(const Value& data);

  const Tasks& getTaskMap() const { return _taskMap; }
  Tasks getScheduleTasksByType(WOFScheduleTaskType type) const;
  const WOFScheduleTask* getScheduleTaskById(const std::string& id) const;
  const WOFScheduleTask* getScheduleTasksByTypeAndHeroId(WOFScheduleTaskType type, const std::string& heroId) const;
  // Returns the task of a team that is on the march. A march home from a fort (`kDispatch`) doesn't count.
  const WOFScheduleTask* getScheduleArmyTaskByTeamIndex(int teamIndex) const;
  const WOFScheduleTask* getTechTaskByTechId(const std::string& techId) const;
  const WOFScheduleTask* getMaxLeftTimeCureTaskByTeamIndex(int teamIndex) const;
  const WOFScheduleTask* getGiveUpTaskByPos(WOFCell pos) const {
    return getTaskByPos(WOFScheduleTaskType::kGiveUpGrid, pos);
  }
  const WOFScheduleTask* getTaskByPos(WOFScheduleTaskType type, WOFCell pos) const;

 private:
  template <class Fits>
  const WOFScheduleTask* findFirst(Fits fits) const {
    for (const auto& [id, task] : _taskMap)
      if (fits(*task)) return task.get();
    return nullptr;
  }

  Tasks _taskMap;
};
