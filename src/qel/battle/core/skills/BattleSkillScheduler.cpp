#include "qel/battle/core/skills/BattleSkillScheduler.h"

#include <algorithm>

#include "qel/battle/core/skills/BattleSkillExecutor.h"

namespace {

bool isActive(const BattleSkill& skill) { return skill.getKind() != kNoSkillKind && skill.getKind() != kPassiveSkill; }

// True for an action with which an active skill begins. Such an action needs the lock that all active skills share.
bool needsGlobalLock(const BattleSkill& skill, const BattleSkillAction& action) {
  return isActive(skill) && skill.isEntryAction(action);
}
int ownerLocksOf(const BattleSkill& skill, const BattleSkillAction& action) {
  return action.getSynchroLocks() + (needsGlobalLock(skill, action) ? 1 : 0);
}

}  // namespace

void BattleSkillScheduler::schedule(const SkillTaskEntry& task) {
  _executor.hold(task.args.event);
  _scanFrom = std::min(_scanFrom, _queue.size());
  _queue.push_back(task);
  ++_count;
}

bool BattleSkillScheduler::areLocksFree(const BattleSkill& skill, const BattleSkillAction& action) const {
  if (ownerLocksOf(skill, action) > 0 && skill.getOwner().getLockCount() > 0) return false;
  return !needsGlobalLock(skill, action) || _globalLockCount == 0;
}

void BattleSkillScheduler::cancel(const BattleEntity* actor) {
  // The starters are told only after the loop, since they may change the queue.
  std::vector<SkillTaskEntry> cancelled;
  for (SkillTaskEntry& task : _queue) {
    if (!task.action || (actor && task.actor != actor)) continue;
    cancelled.push_back(task);
    task.action = nullptr;
    --_count;
  }
  for (const SkillTaskEntry& task : cancelled) {
    if (task.starter) task.starter->cancelSkillAction(task);
    _executor.letGo(task.args.event);
  }
}

void BattleSkillScheduler::update() {
  if (_scanFrom == SIZE_MAX) return;
  bool hasStarted = false;
  // A lock that becomes free meanwhile sets the scan back to the head.
  while (_scanFrom < _queue.size()) {
    const size_t place = _scanFrom++;
    const SkillTaskEntry task = _queue[place];
    if (!task.action || !areLocksFree(*task.skill, *task.action)) continue;
    _queue[place].action = nullptr;
    --_count;
    hasStarted |= start(task);
    _executor.letGo(task.args.event);
  }
  _scanFrom = SIZE_MAX;
  std::erase_if(_queue, [](const SkillTaskEntry& task) { return !task.action; });
  // What the started actions do at once still happens in this frame.
  if (hasStarted) _executor.update(0);
}

bool BattleSkillScheduler::start(const SkillTaskEntry& task) {
  const int ownerLocks = ownerLocksOf(*task.skill, *task.action);
  const bool hasGlobalLock = needsGlobalLock(*task.skill, *task.action);
  task.actor->addLocks(ownerLocks);
  _globalLockCount += hasGlobalLock;
  SkillArgs args = task.args;
  if (task.starter && !task.starter->willStartSkillAction(task, args)) {
    // These locks were free before, so no other action has waited for them, and the scan needn't begin anew.
    task.actor->addLocks(-ownerLocks);
    _globalLockCount -= hasGlobalLock;
    return false;
  }
  _executor.runAction(task, args, ownerLocks, hasGlobalLock);
  return true;
}

void BattleSkillScheduler::releaseGlobalLock(ActionEnv& env) {
  if (!env._hasGlobalLock) return;
  env._hasGlobalLock = false;
  if (--_globalLockCount == 0) lockFreed();
}

void BattleSkillScheduler::releaseAllLocks(ActionEnv& env) {
  releaseGlobalLock(env);
  if (env._ownerLocks == 0) return;
  env._owner->addLocks(-std::exchange(env._ownerLocks, 0));
  if (env._owner->getLockCount() == 0) lockFreed();
}
