#pragma once

#include "qel/battle/core/BattleSkillScheduler.h"
#include "qel/battle/core/BattleSubSystem.h"
#include "qel/battle/core/SkillTask.h"

// A player's combo: actions in a row, each in time after the last. Every well-timed one makes the
// side's damage larger until the combo ends; certain orders of cards bring a combo effect.
class ComboSkillScheduler : public BattleSubSystem, private ISkillStarter {
 public:
  struct Stats {
    int nActions = 0;
    Side side = kNoSide;
    bool isBroken = false;
  };

  ComboSkillScheduler(BattleContext& context, BattlePlayer& player);

  BattlePlayer& getActivePlayer() const { return _player; }
  Name appendSkillTask(SkillTask task, ComboGrade grade);
  // Level 1 takes cards; once a unique skill has followed one, only unique skills.
  int getLevel() const { return _level; }
  double getHurtRate() const { return _hurtRate; }
  void offsetComboHurtRate(double rate);

  // The rival ends it: the running action plays to its end, the waiting ones are paid back.
  void breakBy(BattlePlayer& rival);
  void abort();
  void update();
  // Nothing runs and nothing waits any more.
  bool isComplete() const { return _isComplete; }
  const Stats& getStats() const { return _stats; }

 private:
  bool willStartSkillAction(const SkillTaskEntry& entry, SkillArgs& args) override;
  void didFinishSkillAction(const SkillTaskEntry& entry, ActionEnv& env) override;
  void cancelSkillAction(const SkillTaskEntry& entry) override;

  BattlePlayer& _player;
  Stats _stats;
  int _level = 1;
  double _hurtRate = 0;
  bool _isComplete = false;
};
