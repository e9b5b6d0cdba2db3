#pragma once

#include <deque>
#include <string>
#include <vector>

#include "qel/battle/core/basics/BattleTypes.h"
#include "qel/battle/core/basics/Name.h"

class ActionEnv;
class SkillPrototype;

// The events to which passive skills can answer. The first three are answered only by the unit to which they happen,
// the others by everybody.
enum class SkillTrigger : uint8_t {
  kSelfEnter,
  kSelfWillDie,
  kSelfRevived,
  kUnitsEnter,
  kUnitsDied,
  kUnitsRevived,
  kComboEnded,
  kRoundEnded,
  kBeforeRegularSkill,
  kBeforeUniqueSkill,
  kBeforeDebutSkill,
  kBeforeCardSkill,
  kAfterRegularSkill,
  kAfterUniqueSkill,
  kAfterDebutSkill,
  kAfterCardSkill,
  kCount,
};

// Narrows a trigger that tells of a skill's use: the action answers to everybody's skills, to those of its own owner,
// or to those aimed at its owner.
enum class SkillGate : uint8_t { kAnybodys, kOwn, kAimedAtOwner };

using SkillStep = void (*)(ActionEnv& env);

// One action of a skill script: how long it lasts, what starts it, and its steps.
class BattleSkillAction {
 public:
  static constexpr int kIndefinite = -1;

  BattleSkillAction(SkillPrototype& skill, Name name, int duration)
      : _skill(&skill), _name(name), _duration(duration) {}

  // Adds a step that runs when the action is `ms` old. Steps with the same time run in the order in which they were
  // added.
  BattleSkillAction& at(int ms, SkillStep step);
  BattleSkillAction& cutIn(const char* id);
  BattleSkillAction& triggeredBy(SkillTrigger trigger, int priority = 0, bool isOneshot = false);
  // Narrows the trigger that was added last. This is cheaper than a test in the step, since the action doesn't even
  // start.
  BattleSkillAction& onlyFor(SkillGate gate);
  // Runs the action at these times, in ms of the battle's skill clock, which starts when the first owner of such an
  // action enters. Of actions with the same time, those with a lower priority come first.
  BattleSkillAction& scheduledAt(std::vector<int> moments, int priority = 0);
  // Runs the action every `interval` ms, from `start` to `ending`, or without end if `ending` is -1.
  BattleSkillAction& scheduledEvery(int interval, int start = 0, int ending = -1, int priority = 0);
  // Locks the owner while the action runs. Active skills do that anyway.
  BattleSkillAction& synchronized();
  // Makes this the action that runs for the skill while its owner has one of these figures.
  BattleSkillAction& entryPoint(Names figureStates);
  // Adds another action to the same skill.
  BattleSkillAction& action(Name name, int duration = 0);

  Name getName() const { return _name; }
  int getDuration() const { return _duration; }  // ms, or kIndefinite
  const std::string& getCutIn() const { return _cutIn; }

  struct Step {
    int ms;
    SkillStep run;
  };
  struct Trigger {
    SkillTrigger event;
    int priority;
    bool isOneshot;
    SkillGate gate = SkillGate::kAnybodys;
  };
  struct Plan {
    std::vector<int> moments;                  // in rising order; empty for a period
    int interval = 0, start = 0, ending = -1;  // a period; see `scheduledEvery`
    int priority = 0;
  };
  const std::vector<Step>& getSteps() const { return _steps; }
  const std::vector<Trigger>& getTriggers() const { return _triggers; }
  const std::vector<Plan>& getPlans() const { return _plans; }
  int getSynchroLocks() const { return _synchroLocks; }
  const Names& getFigureStates() const { return _figureStates; }

 private:
  SkillPrototype* _skill;
  Name _name;
  int _duration;
  std::string _cutIn;
  std::vector<Step> _steps;
  std::vector<Trigger> _triggers;
  std::vector<Plan> _plans;
  int _synchroLocks = 0;
  Names _figureStates;
};

// A skill script: its name, its settings and its actions.
class SkillPrototype {
 public:
  struct Setting {
    Name name;
    double value;
  };

  explicit SkillPrototype(std::string name) : _name(std::move(name)) {}

  // Adds a number that the skill's data may set. `value` is the default.
  SkillPrototype& setting(Name name, double value);
  // Adds an action that lasts `duration` ms. 0 is for what happens at once. With kIndefinite, the action runs until a
  // step ends it, or until `BattleSkillExecutor::kMaxIndefiniteDuration` has passed.
  BattleSkillAction& action(Name name, int duration = 0);

  const std::string& getName() const { return _name; }
  const std::vector<Setting>& getSettings() const { return _settings; }
  const std::deque<BattleSkillAction>& getActions() const { return _actions; }
  const BattleSkillAction* findAction(Name name) const;

 private:
  std::string _name;
  std::vector<Setting> _settings;
  std::deque<BattleSkillAction> _actions;
};
