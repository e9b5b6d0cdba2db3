/*
 * Builds skill scripts from chained calls, which only record data for later use. Calls on an
 * action return that action, while its `action` goes back to the skill and continues the chain
 * with a new one.
 */
#include "qel/battle/core/skills/SkillPrototype.h"

#include <algorithm>
#include <stdexcept>

#include "foundation/Format.h"

BattleSkillAction& BattleSkillAction::at(int ms, SkillStep step) {
  // Finds the place behind all steps that aren't later. With steps at 0, 300 and 300, a new one
  // for 300 goes last and one for 100 goes second.
  const auto place = std::upper_bound(_steps.begin(), _steps.end(), ms, [](int t, const Step& s) { return t < s.ms; });
  _steps.insert(place, {ms, step});
  return *this;
}

BattleSkillAction& BattleSkillAction::cutIn(const char* id) {
  _cutIn = id;
  return *this;
}

BattleSkillAction& BattleSkillAction::triggeredBy(SkillTrigger trigger, int priority, bool isOneshot) {
  _triggers.push_back({trigger, priority, isOneshot});
  return *this;
}

BattleSkillAction& BattleSkillAction::onlyFor(SkillGate gate) {
  // Without a trigger, the index wraps around to the largest `size_t`, and `at` throws.
  _triggers.at(_triggers.size() - 1).gate = gate;
  return *this;
}

BattleSkillAction& BattleSkillAction::scheduledAt(std::vector<int> moments, int priority) {
  std::sort(moments.begin(), moments.end());
  _plans.push_back({.moments = std::move(moments), .priority = priority});
  return *this;
}

BattleSkillAction& BattleSkillAction::scheduledEvery(int interval, int start, int ending, int priority) {
  // A plan whose interval is 0 is read as a list of moments, so a period needs a positive one.
  if (interval <= 0) throw std::invalid_argument("invalid step interval");
  _plans.push_back({.interval = interval, .start = start, .ending = ending, .priority = priority});
  return *this;
}

BattleSkillAction& BattleSkillAction::synchronized() {
  ++_synchroLocks;
  return *this;
}

BattleSkillAction& BattleSkillAction::entryPoint(Names figureStates) {
  _figureStates = figureStates;
  return *this;
}

BattleSkillAction& BattleSkillAction::action(Name name, int duration) { return _skill->action(name, duration); }

SkillPrototype& SkillPrototype::setting(Name name, double value) {
  _settings.push_back({name, value});
  return *this;
}

BattleSkillAction& SkillPrototype::action(Name name, int duration) {
  if (findAction(name)) throw std::logic_error(StringFormat("skill {} has two actions \"{}\"", _name, name.text()));
  // The deque leaves references to earlier actions valid when it grows at its end.
  return _actions.emplace_back(*this, name, duration);
}

const BattleSkillAction* SkillPrototype::findAction(Name name) const {
  for (const BattleSkillAction& action : _actions)
    if (action.getName() == name) return &action;
  return nullptr;
}
