#pragma once

#include <deque>
#include <string>
#include <vector>

#include "qel/battle/core/basics/BattleTypes.h"
#include "qel/battle/core/basics/Name.h"

class ActionEnv;
class SkillPrototype;

// What passive skills answer to. The first three happen to the skill's own owner, the others to anybody.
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

// Which of the skills that a trigger announces are answered.
enum class SkillGate : uint8_t { kAnybodys, kOwn, kAimedAtOwner };

using SkillStep = void (*)(ActionEnv& env);

// One action of a skill script: how long it lasts, what starts it, and its steps.
class BattleSkillAction {
 public:
  static constexpr int kIndefinite = -1;

  BattleSkillAction(SkillPrototype& skill, Name name, int duration)
      : _skill(&skill), _name(name), _duration(duration) {}

  // Runs the step when the action is `ms` old. Steps of one moment run in the order written.
  BattleSkillAction& at(int ms, SkillStep step);
  BattleSkillAction& cutIn(const char* id);
  BattleSkillAction& triggeredBy(SkillTrigger trigger, int priority = 0, bool isOneshot = false);
  // Narrows the last trigger. Cheaper than asking in the step: the action doesn't even start.
  BattleSkillAction& onlyFor(SkillGate gate);
  // Runs at these times of the battle's skill clock; lower priorities first.
  BattleSkillAction& scheduledAt(std::vector<int> moments, int priority = 0);
  BattleSkillAction& scheduledEvery(int interval, int start = 0, int ending = -1, int priority = 0);
  // Locks its owner while it runs, as the active skills do anyway.
  BattleSkillAction& synchronized();
  // What runs for the skill while its owner has one of these figures.
  BattleSkillAction& entryPoint(Names figureStates);
  // The skill's next action.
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
    std::vector<int> moments;                  // rising; or
    int interval = 0, start = 0, ending = -1;  // a period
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

// A skill as its script tells it.
class SkillPrototype {
 public:
  struct Setting {
    Name name;
    double value;
  };

  explicit SkillPrototype(std::string name) : _name(std::move(name)) {}

  // A number that the skill's data may set; this is its value otherwise.
  SkillPrototype& setting(Name name, double value);
  // Without a duration the action runs until a step ends it; 0 is for what happens at once.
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
