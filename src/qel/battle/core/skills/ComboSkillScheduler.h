#pragma once

#include "qel/battle/core/basics/FixedList.h"
#include "qel/battle/core/logic/BattleSubSystem.h"
#include "qel/battle/core/skills/BattleSkillScheduler.h"
#include "qel/battle/core/skills/SkillTask.h"

class BattlePlayer;

// A player's combo: actions in a row, the next one chosen while the last one runs. Every well-timed one
// makes the side's damage larger until the combo ends.
class ComboSkillScheduler : public BattleSubSystem, private ISkillStarter {
 public:
  struct Stats {
    int nActions = 0;
    bool isBroken = false;
  };
  static constexpr int kMostWaiting = 6;

  ComboSkillScheduler(BattleContext& context, BattlePlayer& player) : BattleSubSystem(context), _player(player) {}

  BattlePlayer& getActivePlayer() const { return _player; }
  // "" when the task would be taken, else why not.
  Name check(const SkillTask& task) const;
  // Pays for a task that may be taken and lets it wait for its turn.
  void appendSkillTask(SkillTask task);

  // Level 1 takes cards; once a unique skill has followed one, only unique skills.
  int getLevel() const { return _level; }
  double getHurtRate() const { return _hurtRate; }
  void offsetComboHurtRate(double rate);

  // The rival ends it: the running action plays to its end, the waiting ones are paid back.
  void breakBy(BattlePlayer& rival);
  // The battle is over: nothing waits any more.
  void abort();

  // Nothing runs and nothing waits any more.
  bool isComplete() const { return !_isRunning && _waiting.empty(); }
  const Stats& getStats() const { return _stats; }

 private:
  void startNext();
  // Once the last action of a broken combo has ended.
  void tellWhetherBroken() const;
  bool willStartSkillAction(const SkillTaskEntry& entry, SkillArgs& args) override;
  void didFinishSkillAction(ActionEnv& env, void* userData) override;
  void cancelSkillAction(const SkillTaskEntry& entry) override;
  void recordAction(const BattleSkillAction& action);

  BattlePlayer& _player;
  BattlePlayer* _breaker = nullptr;
  Stats _stats;
  int _level = 1;
  double _hurtRate = 0;
  bool _hasCards = false, _isAborted = false;
  bool _isRunning = false;  // or waits for its locks
  SkillTask _running;
  FixedList<SkillTask, kMostWaiting> _waiting;
};
