#pragma once

#include <vector>

#include "qel/battle/core/field/BattleEntity.h"

class ActionEnv;
class BattleSkill;
class BattleSkillAction;
class BattleSkillExecutor;
struct SkillEvent;

// What a run is started with.
struct SkillArgs {
  BattleFighter* target = nullptr;
  SkillEvent* event = nullptr;  // what a triggered action answers to
};

struct SkillTaskEntry;

// Somebody who is asked at the last moment what a waiting action starts with.
class ISkillStarter {
 public:
  // False declines the start; the action is dropped.
  virtual bool willStartSkillAction(const SkillTaskEntry& task, SkillArgs& args) = 0;
  virtual void didFinishSkillAction(ActionEnv& env, void* userData) = 0;
  // It was still waiting.
  virtual void cancelSkillAction(const SkillTaskEntry& task) = 0;

 protected:
  ~ISkillStarter() = default;
};

struct SkillTaskEntry {
  BattleEntity* actor = nullptr;
  const BattleSkill* skill = nullptr;
  const BattleSkillAction* action = nullptr;
  SkillArgs args;
  ISkillStarter* starter = nullptr;
  void* userData = nullptr;  // the starter's
};

// The queue of actions that wait for their locks. Those that can start do, whoever waits before them.
// Active skills lock their owner, and one lock that all of them share: unique and debut skills hold it
// to their end, so that nothing else that needs it starts meanwhile; the others only while they start.
class BattleSkillScheduler {
 public:
  explicit BattleSkillScheduler(BattleSkillExecutor& executor) : _executor(executor) {}

  void schedule(const SkillTaskEntry& task);
  // Whether it would start at once.
  bool areLocksFree(const BattleSkill& skill, const BattleSkillAction& action) const;
  // Takes the waiting tasks of the actor out, or all of them.
  void cancel(const BattleEntity* actor = nullptr);
  int getTasksCount() const { return _count; }
  void update();

  void releaseGlobalLock(ActionEnv& env);
  void releaseAllLocks(ActionEnv& env);

 private:
  bool start(const SkillTaskEntry& task);
  // Waiting tasks may start now: look through the queue from its head.
  void lockFreed() { _scanFrom = 0; }

  BattleSkillExecutor& _executor;
  std::vector<SkillTaskEntry> _queue;  // without an action: a hole
  int _count = 0;
  int _globalLockCount = 0;
  size_t _scanFrom = SIZE_MAX;  // nothing to look at
};
