/*
 * Checks, pays for and queues one skill at a time, then follows it through the callbacks of the
 * battle's skill scheduler. Each accepted task is copied into a pool slot, whose address travels
 * along as the entry's user data. A refused start, a finish and a cancellation each give that slot
 * back, so the count covers waiting and running tasks.
 */
#include "qel/battle/core/skills/SingleSkillScheduler.h"

#include "qel/battle/core/logic/CommonBattleLogic.h"

Name SingleSkillScheduler::addSkillTask(SkillTask task) {
  if (!_isRunning) return "NotRunning";
  if (!task.actor || !task.getSkillAction()) return "InvalidTask";
  if (const Name problem = task.check(); !problem.empty()) return problem;
  task.consumeResource(_context);
  SkillTask& kept = _tasks.take();
  // Copied only after the payment, so that the pooled task knows what it has `paid`.
  kept = task;
  ++_count;
  _context.skillSystem->getSkillScheduler().schedule({task.actor, task.skill, task.getSkillAction(), {}, this, &kept});
  return {};
}

void SingleSkillScheduler::remove(void* task) {
  --_count;
  _tasks.giveBack(*static_cast<SkillTask*>(task));
}

bool SingleSkillScheduler::willStartSkillAction(const SkillTaskEntry& entry, SkillArgs& args) {
  const SkillTask& task = *static_cast<SkillTask*>(entry.userData);
  // The fighter may have died while the task waited.
  const bool canAct = task.actor->getCell() && !task.actor->isDying();
  args.target = canAct ? _context.coreBattleLogic->redefinePrimaryTargetForPlayer(task.actor->getOwner()) : nullptr;
  if (!args.target || !_isRunning) {
    remove(entry.userData);
    return false;
  }
  task.beforeExecuting(_context, *args.target);
  return true;
}

void SingleSkillScheduler::didFinishSkillAction(ActionEnv& env, void* userData) {
  // Taken by value, because the slot goes back to the pool before the task is used for the last
  // time.
  const SkillTask task = *static_cast<SkillTask*>(userData);
  remove(userData);
  task.afterExecuting(_context, env);
  _context.coreBattleLogic->checkPlayersTeamChanging();
  _context.coreBattleLogic->afterActiveAction(*task.actor, task.kind);
}

void SingleSkillScheduler::cancelSkillAction(const SkillTaskEntry& entry) {
  const SkillTask task = *static_cast<SkillTask*>(entry.userData);
  remove(entry.userData);
  // Whatever the task had cost, its fighter gets full rage and can use the unique skill again.
  _context.rageSystem->performRecovery(*task.actor, task.actor->getRage().getMaxRp(), 0);
}
