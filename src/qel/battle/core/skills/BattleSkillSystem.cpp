/*
 * Moves the skills of a battle forward and ties their runs to the other systems. Each update goes
 * through planned actions, then running ones, then the queue, so an action can start in the same
 * update in which a finished run frees its locks. Triggers become queue entries by way of sorted
 * lists of responders. The executor's two callbacks write the records, settle what hits have left
 * behind and release locks.
 */
#include "qel/battle/core/skills/BattleSkillSystem.h"

#include <algorithm>

#include "qel/battle/core/logic/CommonBattleLogic.h"

namespace {

// True if the scene shows the run: only actions with which a fighter's active skill begins are shown.
bool isShown(const ActionEnv& env) {
  const SkillKind kind = env.getSkill().getKind();
  return kind != kPassiveSkill && kind != kNoSkillKind && env.getSkill().isEntryAction(env.getAction());
}

// Without an event only `kAnybodys` passes, as the other gates compare the owner with the event's
// actor or target.
bool passes(SkillGate gate, const SkillEvent* event, const BattleEntity* owner) {
  if (gate == SkillGate::kAnybodys) return true;
  return event && (gate == SkillGate::kOwn ? event->actor : event->target) == owner;
}

}  // namespace

void BattleSkillSystem::update(int dt) {
  _timedTrigger.update(_scheduler, dt);
  _executor.update(dt);
  if (!_context.coreBattleLogic->getBattleResult()) _scheduler.update();
}

void BattleSkillSystem::stop() {
  _scheduler.cancel();
  _executor.stopAllActions();
}

void BattleSkillSystem::setupTriggersForActor(BattleEntity& actor, const std::vector<BattleSkill>& skills) {
  for (const BattleSkill& skill : skills) {
    for (const BattleSkillAction& action : skill.getPrototype().getActions()) {
      for (const BattleSkillAction::Trigger& trigger : action.getTriggers()) {
        auto& responders = _responders[static_cast<int>(trigger.event)];
        // Lower numbers come first, and equal ones keep the order of setup: with 1, 2, 2 in the
        // list, a new 1 goes to the second place and a new 2 to the end.
        const auto place = std::upper_bound(responders.begin(), responders.end(), trigger.priority,
                                            [](int priority, const Responder& r) { return priority < r.priority; });
        // The list keeps the skill's address, so the actor's skills must not move until
        // `clearTriggersForActor`.
        responders.insert(place, {&actor, &skill, &action, trigger.priority, trigger.isOneshot, trigger.gate});
      }
      for (const BattleSkillAction::Plan& plan : action.getPlans()) _timedTrigger.addAction(plan, actor, skill, action);
    }
  }
}

void BattleSkillSystem::clearTriggersForActor(const BattleEntity& actor) {
  for (auto& responders : _responders)
    std::erase_if(responders, [&](const Responder& responder) { return responder.actor == &actor; });
  _timedTrigger.removeActions(actor);
}

// Actions are only queued here, and the queue takes its own hold on the event for each, so the
// caller still has to let go of an event it got from `newEvent`.
void BattleSkillSystem::activateTrigger(SkillTrigger trigger, SkillEvent* event, const BattleEntity* of) {
  auto& responders = _responders[static_cast<int>(trigger)];
  const auto isMeant = [&](const Responder& r) { return (!of || r.actor == of) && passes(r.gate, event, r.actor); };
  bool hasOneshot = false;
  for (const Responder& responder : responders) {
    if (!isMeant(responder)) continue;
    _scheduler.schedule({responder.actor, responder.skill, responder.action, {nullptr, event}, nullptr, nullptr});
    hasOneshot |= responder.isOneshot;
  }
  // Uses the same test as the loop, so a oneshot that was passed over because of its gate or owner
  // stays for a later trigger.
  if (hasOneshot) std::erase_if(responders, [&](const Responder& r) { return r.isOneshot && isMeant(r); });
}

void BattleSkillSystem::skillActionWillStart(ActionEnv& env) {
  const SkillKind kind = env.getSkill().getKind();
  // If this was the last hold on the shared lock, the scheduler's scan goes back to the head, and
  // another owner's active skill can start in the same scan.
  if (kind == kRegularSkill || isCardSkill(kind)) _scheduler.releaseGlobalLock(env);
  if (!_context.recorder || !isShown(env)) return;

  BeginSkillRecord record;
  record.act = env.getId();
  record.type = nameOf(kind);
  record.skill = env.getSkill().getId().text();
  record.action = env.getAction().getName().text();
  if (env._target) record.target = env._target->getId();
  record.dur = std::max(env.getAction().getDuration(), 0);
  record.cutin = env.getAction().getCutIn();
  if (!record.cutin.empty())
    record.cutinDur = record.cutin[0] == '4' ? _context.library.flowercutintime : _context.library.cutintime;
  _context.recorder.record(env.owner(), std::move(record));
}

// The order matters: hits are settled and the end is recorded while the locks are still held. The
// starter comes last, so anything it schedules finds this run's locks already released.
void BattleSkillSystem::skillActionDidFinish(ActionEnv& env) {
  for (const UnitHurts& hurts : env._hurts) {
    if (hurts.survived) _context.healthSystem->clearExtraLifeConsumingFlag(*hurts.unit, env.getId());
    _context.rageSystem->applyRageRuleOnTarget(*hurts.unit, RageRule::kHurtInSkill, 0, 0, env.getId());
    _context.healthSystem->dropItems(*hurts.unit);
  }
  if (_context.recorder && isShown(env)) _context.recorder.record(env.owner(), EndSkillRecord{env.getId()});
  _context.formationSystem->excludeDeadFighters();
  _scheduler.releaseAllLocks(env);
  if (env._starter) env._starter->didFinishSkillAction(env, env._userData);
}
