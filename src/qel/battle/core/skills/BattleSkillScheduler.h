#pragma once

#include <vector>

#include "qel/battle/core/field/BattleEntity.h"

class ActionEnv;
class BattleSkill;
class BattleSkillAction;
class BattleSkillExecutor;
struct SkillEvent;

// What a skill run is started with.
struct SkillArgs {
  BattleFighter* target = nullptr;
  SkillEvent* event = nullptr;  // the event to which a triggered action answers
};

struct SkillTaskEntry;

// Somebody who has scheduled an action. Chooses its target just before it starts, and hears how it ends.
class ISkillStarter {
 public:
  // Called just before the action starts, to set `args`. Returns false to drop the action.
  virtual bool willStartSkillAction(const SkillTaskEntry& task, SkillArgs& args) = 0;
  virtual void didFinishSkillAction(ActionEnv& env, void* userData) = 0;
  // Called when the action is cancelled while it still waits.
  virtual void cancelSkillAction(const SkillTaskEntry& task) = 0;

 protected:
  ~ISkillStarter() = default;
};

// An action that waits for its start.
struct SkillTaskEntry {
  BattleEntity* actor = nullptr;
  const BattleSkill* skill = nullptr;
  const BattleSkillAction* action = nullptr;
  SkillArgs args;
  ISkillStarter* starter = nullptr;
  void* userData = nullptr;  // for the starter's own use
};

// The queue of actions that wait for locks. An action starts as soon as its locks are free, even if others wait before
// it. An active skill needs its owner's lock, and one that all active skills share. Unique and debut skills keep the
// shared lock until they end, so no other active skill starts meanwhile; all others keep it only while they start.
class BattleSkillScheduler {
 public:
  explicit BattleSkillScheduler(BattleSkillExecutor& executor) : _executor(executor) {}

  void schedule(const SkillTaskEntry& task);
  // True if the action would start at once.
  bool areLocksFree(const BattleSkill& skill, const BattleSkillAction& action) const;
  // Removes the actor's waiting actions from the queue, or all of them if `actor` is null.
  void cancel(const BattleEntity* actor = nullptr);
  int getTasksCount() const { return _count; }
  void update();

  void releaseGlobalLock(ActionEnv& env);
  void releaseAllLocks(ActionEnv& env);

 private:
  bool start(const SkillTaskEntry& task);
  // Called when a lock has become free. Waiting actions may start now, so the next scan begins at the queue's head.
  void lockFreed() { _scanFrom = 0; }

  BattleSkillExecutor& _executor;
  std::vector<SkillTaskEntry> _queue;  // an entry without an action is empty
  int _count = 0;
  int _globalLockCount = 0;
  size_t _scanFrom = SIZE_MAX;  // where the next scan begins; SIZE_MAX if there is nothing to look at
};
