#pragma once

#include "qel/battle/core/logic/BattleSubSystem.h"
#include "qel/battle/core/skills/BattleSkillExecutor.h"
#include "qel/battle/core/skills/SkillTimedTrigger.h"

// The skills of a battle: who may start, what runs, and which passive skills answer to what happens.
class BattleSkillSystem : public BattleSubSystem, private BattleSkillExecutor::Delegate {
 public:
  explicit BattleSkillSystem(BattleContext& context)
      : BattleSubSystem(context), _executor(context, *this), _scheduler(_executor) {}

  void update(int dt);
  // Cancels all waiting actions and ends all running ones.
  void stop();
  bool isIdle() const { return _executor.getRunningActionsCount() == 0 && _scheduler.getTasksCount() == 0; }

  // From now on the skills answer to their triggers and run at their planned times.
  void setupTriggersForActor(BattleEntity& actor, const std::vector<BattleSkill>& skills);
  void clearTriggersForActor(const BattleEntity& actor);
  void cancelSkillsForActor(const BattleEntity& actor) { _scheduler.cancel(&actor); }

  bool hasResponders(SkillTrigger trigger) const { return !_responders[static_cast<int>(trigger)].empty(); }
  // Schedules each action that answers to the trigger, with its skill's owner as the actor. If `of` isn't null, only
  // that owner's skills answer.
  void activateTrigger(SkillTrigger trigger, SkillEvent* event = nullptr, const BattleEntity* of = nullptr);
  SkillEvent& newEvent() { return _executor.newEvent(); }

  BattleSkillExecutor& getSkillExecutor() { return _executor; }
  const BattleSkillExecutor& getSkillExecutor() const { return _executor; }
  BattleSkillScheduler& getSkillScheduler() { return _scheduler; }

 private:
  void skillActionWillStart(ActionEnv& env) override;
  void skillActionDidFinish(ActionEnv& env) override;

  struct Responder {
    BattleEntity* actor;
    const BattleSkill* skill;
    const BattleSkillAction* action;
    int priority;
    bool isOneshot;
    SkillGate gate;
  };
  BattleSkillExecutor _executor;
  BattleSkillScheduler _scheduler;
  SkillTimedTrigger _timedTrigger;
  std::vector<Responder> _responders[static_cast<int>(SkillTrigger::kCount)];  // by priority
};
