/*
 * Plays the steps and delayed calls of each run in order of time. `runAction` fills a pooled
 * environment and appends it to the running list. `update` walks that list only once the earliest
 * due time has come, and `advance` plays what is due, then either works out the next due time or
 * finishes the run. A finished run is reported to the delegate before the executor gives up its
 * hold, and runs and events return to their pools when their last holder lets go.
 */
#include "qel/battle/core/skills/BattleSkillExecutor.h"

#include <algorithm>
#include <cstring>
#include <exception>

#include "foundation/Log.h"
#include "qel/battle/core/logic/CommonBattleLogic.h"
#include "qel/battle/core/skills/SkillWatcher.h"

void BattleSkillExecutor::runAction(const SkillTaskEntry& task, const SkillArgs& args, int ownerLocks,
                                    bool hasGlobalLock) {
  // A pooled environment may still carry an earlier run's values, so a field added to ActionEnv
  // has to be reset here too.
  ActionEnv& env = _envs.take();
  env._context = &_context;
  env._id = ++_lastId;
  env._skill = task.skill;
  env._action = task.action;
  env._owner = task.actor;
  env._target = args.target;
  env._event = args.event;
  // The run needs a hold of its own, since the scheduler gives up the queue entry's hold right
  // after the start.
  hold(args.event);
  env._starter = task.starter;
  env._userData = task.userData;
  env._startTime = _time;
  env._now = 0;
  const int duration = task.action->getDuration();
  env._endsAt = duration == BattleSkillAction::kIndefinite ? kMaxIndefiniteDuration : duration;
  env._nextStep = 0;
  env._calls = nullptr;
  env._isExiting = false;
  env._ownerLocks = ownerLocks;
  env._hasGlobalLock = hasGlobalLock;
  env._hurts.clear();
  std::memset(env._locals, 0, sizeof env._locals);
  env._localsType = nullptr;
  env._hasKept = false;
  env._holders = 1;

  _running.push_back(&env);
  refreshDue(env);
  _delegate.skillActionWillStart(env);
}

// Looks only at the next step and the first call, so both lists must be in order of time. A run
// started at 1000 with a step at 300 and a call at 250 is due at 1250. With neither left, it is
// due at its end.
void BattleSkillExecutor::refreshDue(ActionEnv& env) {
  const auto& steps = env._action->getSteps();
  int age = INT32_MAX;
  if (env._nextStep < steps.size()) age = steps[env._nextStep].ms;
  if (env._calls) age = std::min(age, env._calls->due);
  env._dueAt = env._startTime + (age == INT32_MAX ? env._endsAt : age);
  _nextDue = std::min(_nextDue, env._dueAt);
}

void BattleSkillExecutor::update(int dt) {
  _time += dt;
  if (_time < _nextDue) return;
  // Built anew from the runs that go on: by the loop for those not yet due, by `refreshDue` for
  // the others.
  _nextDue = INT64_MAX;
  // Runs that start during the update are last in the list and get their turn too. Once the battle is decided, no run
  // goes on.
  for (size_t i = 0; i < _running.size() && !_context.coreBattleLogic->getBattleResult(); ++i) {
    // Read by index, since a run that starts meanwhile is appended and may move the list's
    // storage.
    ActionEnv* env = _running[i];
    if (!env) continue;
    if (env->_dueAt <= _time)
      advance(*env, i);
    else
      _nextDue = std::min(_nextDue, env->_dueAt);
  }
  // Ended runs leave null until here, so that the places of the others don't shift during the
  // loop.
  std::erase(_running, nullptr);
}

void BattleSkillExecutor::advance(ActionEnv& env, size_t place) {
  const auto& steps = env._action->getSteps();
  const int age = static_cast<int>(_time - env._startTime);
  ISkillWatcher* const watcher = _context.skillWatcher;
  auto watched = [&](auto step) {
    if (watcher) watcher->willStep(env);
    step();
    if (watcher) watcher->didStep(env);
  };
  try {
    while (!env._isExiting) {
      ActionEnv::DelayedCall* call = env._calls;
      const bool hasStep = env._nextStep < steps.size() && steps[env._nextStep].ms <= age;
      // At equal times the step goes before the call. With steps at 300 and 400, a call at 300 and
      // an age of 500, the order is step 300, call 300, step 400. The head of the calls is read
      // anew each time round, so a call added by a step can still run in this pass.
      if (hasStep && (!call || steps[env._nextStep].ms <= call->due)) {
        const BattleSkillAction::Step& step = steps[env._nextStep++];
        env._now = step.ms;
        watched([&] { step.run(env); });
      } else if (call && call->due <= age) {
        env._calls = call->next;
        env._now = call->due;
        // Copied before the record goes back to the pool, since the closure may ask for a new call
        // and be given the same record.
        const ActionEnv::DelayedCall due = *call;
        _calls.giveBack(*call);
        watched([&] { due.run(env, const_cast<unsigned char*>(due.closure)); });
      } else {
        break;
      }
    }
  } catch (const std::exception& error) {
    // After an error the run ends like any other, since its locks would keep all other skills waiting.
    env._isExiting = true;
    logError("battle: {}:{}: {}", env._skill->getPrototype().getName(), env._action->getName().text(), error.what());
  }
  // Hits that come later than the duration are still dealt.
  const bool isOver = age >= env._endsAt && env._nextStep == steps.size() && !env._calls;
  if (watcher && isOver && !env._isExiting && env._action->getDuration() == BattleSkillAction::kIndefinite)
    watcher->didTimeOut(env);
  if (env._isExiting || isOver) {
    // The place is emptied first, so `isRunningFor` no longer counts this run while the delegate
    // is told of its end.
    _running[place] = nullptr;
    finish(env);
  } else {
    refreshDue(env);
  }
}

bool BattleSkillExecutor::isRunningFor(const BattleEntity& owner) const {
  return std::ranges::any_of(_running, [&](const ActionEnv* env) { return env && env->_owner == &owner; });
}

void BattleSkillExecutor::finish(ActionEnv& env) {
  dropCalls(env);
  _delegate.skillActionDidFinish(env);
  letGo(env);
}

void BattleSkillExecutor::stopAllActions() {
  for (size_t i = 0; i < _running.size(); ++i)
    if (ActionEnv* env = std::exchange(_running[i], nullptr)) finish(*env);
  _running.clear();
}

void BattleSkillExecutor::dropCalls(ActionEnv& env) {
  while (ActionEnv::DelayedCall* call = env._calls) {
    env._calls = call->next;
    _calls.giveBack(*call);
  }
}

SkillEvent& BattleSkillExecutor::newEvent() {
  SkillEvent& event = _events.take();
  event = SkillEvent();
  // This first hold belongs to the caller.
  event.holders = 1;
  return event;
}

void BattleSkillExecutor::hold(SkillEvent* event) {
  if (event) ++event->holders;
}

// The last hold on an event also gives up one on the run it points to, so whoever sets `run` must
// hold that run. This can go on down a chain, as the run may then let go of the event it answered
// to.
void BattleSkillExecutor::letGo(SkillEvent* event) {
  if (!event || --event->holders > 0) return;
  if (event->run) letGo(*event->run);
  _events.giveBack(*event);
}

void BattleSkillExecutor::letGo(ActionEnv& env) {
  if (--env._holders > 0) return;
  letGo(std::exchange(env._event, nullptr));
  _envs.giveBack(env);
}

// Meant for use between updates, when the list has no null entries.
void BattleSkillExecutor::visitState(StateVisitor& visit) const {
  for (const ActionEnv* env : _running) {
    visit("run", env->_id);
    visit("skill", env->_skill->getId().getHash());
    visit("startTime", env->_startTime);
    visit("nextStep", env->_nextStep);
    for (const ActionEnv::DelayedCall* call = env->_calls; call; call = call->next) visit("call", call->due);
  }
}
