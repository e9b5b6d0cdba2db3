#pragma once

#include "qel/battle/core/BattleSkillScheduler.h"
#include "qel/battle/core/BattleSubSystem.h"
#include "qel/battle/core/SkillTask.h"

// Runs skill tasks one by one outside combos.
class SingleSkillScheduler : public BattleSubSystem, private ISkillStarter {
 public:
  using BattleSubSystem::BattleSubSystem;

  // "" when the task was taken, else why not.
  Name addSkillTask(SkillTask task);
  void abort() { _isRunning = false; }
  bool isRunning() const { return _isRunning; }
  int getTaskCount() const { return static_cast<int>(_tasks.size()); }

 private:
  bool willStartSkillAction(const SkillTaskEntry& entry, SkillArgs& args) override;
  void didFinishSkillAction(const SkillTaskEntry& entry, ActionEnv& env) override;
  void cancelSkillAction(const SkillTaskEntry& entry) override;

  bool _isRunning = true;
  std::vector<SkillTask> _tasks;
  std::vector<int> _free;
};
