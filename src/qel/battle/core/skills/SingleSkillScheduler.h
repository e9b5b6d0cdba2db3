#pragma once

#include "qel/battle/core/basics/Pool.h"
#include "qel/battle/core/logic/BattleSubSystem.h"
#include "qel/battle/core/skills/BattleSkillScheduler.h"
#include "qel/battle/core/skills/SkillTask.h"

// Runs skills outside of combos, such as regular attacks in real time and debuts.
class SingleSkillScheduler : public BattleSubSystem, private ISkillStarter {
 public:
  using BattleSubSystem::BattleSubSystem;

  // Pays for a task and schedules it. Returns "" if that was possible, otherwise the reason why not.
  Name addSkillTask(SkillTask task);
  // Keeps all further tasks from starting.
  void abort() { _isRunning = false; }
  bool isRunning() const { return _isRunning; }
  // Returns how many tasks wait or run.
  int getTaskCount() const { return _count; }

 private:
  bool willStartSkillAction(const SkillTaskEntry& entry, SkillArgs& args) override;
  void didFinishSkillAction(ActionEnv& env, void* userData) override;
  void cancelSkillAction(const SkillTaskEntry& entry) override;
  void remove(void* task);

  bool _isRunning = true;
  int _count = 0;
  Pool<SkillTask> _tasks;
};
