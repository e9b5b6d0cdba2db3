/*
 * Feeds a player's chosen actions one by one into the common skill queue. A task is paid for and
 * put in the waiting list, `startNext` moves the first one to `_running` and schedules it with
 * this object as the starter, and the callback for its end or cancellation calls `startNext`
 * again. `_isRunning` stays set from scheduling to that callback.
 */
#include "qel/battle/core/skills/ComboSkillScheduler.h"

#include "qel/battle/core/logic/CommonBattleLogic.h"

Name ComboSkillScheduler::check(const SkillTask& task) const {
  if (&task.actor->getOwner() != &_player) return "RivalsCombo";
  if (_breaker) return "ComboBroken";
  if (_level > 1 && task.kind != kUniqueSkill) return "OnlyUnique";
  if (_waiting.size() == kMostWaiting) return "MovesWaiting";
  return task.check();
}

void ComboSkillScheduler::appendSkillTask(SkillTask task) {
  // Paid for before it waits, so each way of dropping a task has to call `giveBack`.
  task.consumeResource(_context);
  _waiting.push_back(task);
  if (!_isRunning) startNext();
}

void ComboSkillScheduler::startNext() {
  if (_waiting.empty()) return tellWhetherBroken();
  _running = _waiting[0];
  _waiting.erase(0);
  _isRunning = true;
  _context.skillSystem->getSkillScheduler().schedule(
      {_running.actor, _running.skill, _running.getSkillAction(), {}, this, nullptr});
}

void ComboSkillScheduler::tellWhetherBroken() const {
  if (!_breaker || !_context.recorder) return;
  _context.recorder.record(*_breaker, AbortComboSuccessRecord());
  _context.recorder.record(_player, ComboAbortedRecord());
}

bool ComboSkillScheduler::willStartSkillAction(const SkillTaskEntry& entry, SkillArgs& args) {
  const bool canAct = !_isAborted && _running.actor->getCell() && !_running.actor->isDying();
  args.target = canAct ? _context.coreBattleLogic->redefinePrimaryTargetForPlayer(_player) : nullptr;
  if (!args.target) {
    // While the action waited, the combo was stopped, the fighter died or left the field, or nobody was left to hit.
    cancelSkillAction(entry);
    // The call above has already refunded the task and moved on to the next. False makes the
    // scheduler take back the locks it has just set.
    return false;
  }
  // After a card and then a unique skill, only unique skills can follow. A unique skill before the first card changes
  // nothing.
  if (_running.cardIndex) _hasCards = true;
  if (_running.kind == kUniqueSkill && _hasCards) _level = 2;
  // The first action is counted but earns no bonus. Later ones add theirs to the sum, and a grade
  // with the value 2 reads `comboBonus[1]`.
  if (++_stats.nActions > 1 && _running.grade != ComboGrade::kNone)
    _hurtRate += _player.getData().comboBonus[static_cast<int>(_running.grade) - 1];
  recordAction(*entry.action);
  _running.beforeExecuting(_context, *args.target);
  return true;
}

void ComboSkillScheduler::recordAction(const BattleSkillAction& action) {
  if (!_context.recorder) return;
  ComboRecord record;
  record.n = _stats.nActions;
  record.level = _level;
  record.cd = action.getDuration() > 0 ? action.getDuration() : _context.constants.comboTimeout;
  record.grade = nameOf(_running.grade);
  record.hurtrate = _hurtRate;
  if (_running.cardIndex)
    record.feature = _running.card.getPrimeCost() / 1000;
  else if (_running.kind == kUniqueSkill)
    record.feature = "B";
  _context.recorder.record(_player, std::move(record));
}

void ComboSkillScheduler::didFinishSkillAction(ActionEnv& env, void*) {
  // A copy, because `_isRunning` is cleared next, and from then on a newly started task overwrites
  // `_running`.
  const SkillTask task = _running;
  _isRunning = false;
  task.afterExecuting(_context, env);
  // A prime cost of 2000 counts as 2.
  if (task.cardIndex) _player.getComboEffects().cardPlayed(*task.actor, task.card.getPrimeCost() / 1000);
  _context.coreBattleLogic->checkPlayersTeamChanging();
  _context.coreBattleLogic->afterActiveAction(*task.actor, task.kind);
  startNext();
}

void ComboSkillScheduler::cancelSkillAction(const SkillTaskEntry&) {
  _isRunning = false;
  _running.giveBack(_context);
  startNext();
}

void ComboSkillScheduler::offsetComboHurtRate(double rate) {
  _hurtRate += rate;
  if (!_context.recorder) return;
  ComboRecord record;
  record.hurtrate = _hurtRate;
  _context.recorder.record(_player, std::move(record));
}

void ComboSkillScheduler::breakBy(BattlePlayer& rival) {
  // Kept for `tellWhetherBroken`, which `startNext` calls once the running action has ended and
  // nothing waits.
  _breaker = &rival;
  _stats.isBroken = true;
  if (_context.recorder) _context.recorder.record(rival, AbortingComboRecord());
  abort();
}

void ComboSkillScheduler::abort() {
  // A scheduled action that still waits for its locks is no longer in `_waiting`. This flag makes
  // `willStartSkillAction` refuse it, which refunds it as well.
  _isAborted = true;
  for (SkillTask& task : _waiting) task.giveBack(_context);
  _waiting.clear();
}
