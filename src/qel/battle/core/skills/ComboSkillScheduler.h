#pragma once

#include "qel/battle/core/basics/FixedList.h"
#include "qel/battle/core/logic/BattleSubSystem.h"
#include "qel/battle/core/skills/BattleSkillScheduler.h"
#include "qel/battle/core/skills/SkillTask.h"

class BattlePlayer;

// A player's combo: actions in a row, of which the next is chosen while the last one runs. Each well-timed action makes
// the side's damage larger until the combo ends.
class ComboSkillScheduler : public BattleSubSystem, private ISkillStarter {
 public:
  struct Stats {
    int nActions = 0;
    bool isBroken = false;
  };
  static constexpr int kMostWaiting = 6;

  ComboSkillScheduler(BattleContext& context, BattlePlayer& player) : BattleSubSystem(context), _player(player) {}

  BattlePlayer& getActivePlayer() const { return _player; }
  // Returns "" if the combo can take the task, otherwise the reason why not.
  Name check(const SkillTask& task) const;
  // Pays for a task that `check` allows, and lets it wait for its turn.
  void appendSkillTask(SkillTask task);

  // Returns 1 as long as cards can be played. After a card and then a unique skill it is 2, and only unique skills can
  // follow.
  int getLevel() const { return _level; }
  double getHurtRate() const { return _hurtRate; }
  void offsetComboHurtRate(double rate);

  // Ends the combo because a rival breaks it. The running action is played to its end, and the player gets back what
  // the waiting ones have cost.
  void breakBy(BattlePlayer& rival);
  // Drops the waiting actions and gives back what they have cost.
  void abort();

  // True if no action runs or waits any more.
  bool isComplete() const { return !_isRunning && _waiting.empty(); }
  const Stats& getStats() const { return _stats; }

 private:
  void startNext();
  // Called when no action is left. Records that the combo was broken, if a rival did that.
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
  bool _isRunning = false;  // also true while the action waits for its locks
  SkillTask _running;
  FixedList<SkillTask, kMostWaiting> _waiting;
};
