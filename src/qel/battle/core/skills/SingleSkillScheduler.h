#pragma once

#include "qel/battle/core/basics/Pool.h"
#include "qel/battle/core/logic/BattleSubSystem.h"
#include "qel/battle/core/skills/BattleSkillScheduler.h"
#include "qel/battle/core/skills/SkillTask.h"

// Runs skill tasks one by one outside combos.
class SingleSkillScheduler : public BattleSubSystem, private ISkillStarter {
 public:
  using BattleSubSystem::BattleSubSystem;

  // "" when the task was taken, else why not.
  Name addSkillTask(SkillTask task);
  // No further task starts.
  void abort() { _isRunning = false; }
  bool isRunning() const { return _isRunning; }
  // Those that wait or run.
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
