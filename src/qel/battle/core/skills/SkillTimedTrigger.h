#pragma once

#include <vector>

#include "qel/battle/core/skills/SkillPrototype.h"

class BattleEntity;
class BattleSkill;
class BattleSkillScheduler;

// Starts actions at planned times, in ms of the skill clock. The clock begins to run with the first plan.
class SkillTimedTrigger {
 public:
  // Adds a plan. Returns false if all its times have passed.
  bool addAction(const BattleSkillAction::Plan& plan, BattleEntity& actor, const BattleSkill& skill,
                 const BattleSkillAction& action);
  void removeActions(const BattleEntity& actor);
  void update(BattleSkillScheduler& scheduler, int dt);

 private:
  struct Entry {
    int64_t time;
    const BattleSkillAction::Plan* plan;
    size_t moment;  // the index of `time` in the plan
    BattleEntity* actor;
    const BattleSkill* skill;
    const BattleSkillAction* action;
  };
  void insert(const Entry& entry);

  bool _isStarted = false;
  int64_t _time = 0;
  std::vector<Entry> _entries;  // by time, then priority, then order of adding
};
