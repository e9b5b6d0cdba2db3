#pragma once

#include <vector>

#include "qel/battle/core/basics/Pool.h"
#include "qel/battle/core/skills/ActionEnv.h"
#include "qel/battle/core/skills/BattleSkillScheduler.h"

// Runs actions while logic time passes: their steps, their delayed calls, their end.
class BattleSkillExecutor {
 public:
  class Delegate {
   public:
    virtual void skillActionWillStart(ActionEnv& env) = 0;
    virtual void skillActionDidFinish(ActionEnv& env) = 0;

   protected:
    ~Delegate() = default;
  };

  // How long an action without a duration may run, in ms. Steps and delayed calls that are due later still happen.
  static constexpr int kMaxIndefiniteDuration = 15000;

  BattleSkillExecutor(BattleContext& context, Delegate& delegate) : _context(context), _delegate(delegate) {}

  void runAction(const SkillTaskEntry& task, const SkillArgs& args, int ownerLocks, bool hasGlobalLock);
  void update(int dt);
  void stopAllActions();
  int getRunningActionsCount() const { return static_cast<int>(_running.size()); }
  bool isRunningFor(const BattleEntity& owner) const;

  // Events and ended runs are kept as long as a passive skill that answers to them may read them. Call `letGo` for each
  // event from `newEvent`. Null is allowed.
  SkillEvent& newEvent();
  void hold(SkillEvent* event);
  void hold(ActionEnv& env) { ++env._holders; }
  void letGo(SkillEvent* event);
  void letGo(ActionEnv& env);
  ActionEnv::DelayedCall& newCall() { return _calls.take(); }

  void visitState(StateVisitor& visit) const;

 private:
  friend class ActionEnv;
  void refreshDue(ActionEnv& env);
  void advance(ActionEnv& env, size_t place);
  void finish(ActionEnv& env);
  void dropCalls(ActionEnv& env);

  BattleContext& _context;
  Delegate& _delegate;
  int64_t _time = 0;
  int64_t _nextDue = INT64_MAX;
  int _lastId = 0;
  std::vector<ActionEnv*> _running;  // in order of starting; null where a run has ended during an update
  Pool<ActionEnv> _envs;
  Pool<ActionEnv::DelayedCall> _calls;
  Pool<SkillEvent> _events;
};
