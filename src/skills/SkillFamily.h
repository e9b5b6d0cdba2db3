#pragma once

#include <iterator>
#include <utility>

#include "skills/SkillKit.h"

// Functions for skill scripts that differ only in their numbers, and are written as the rows of a table. Most of these
// skills are passive.

template <const auto& kRows, auto kStep, size_t kIndex>
void stepOfRow(ActionEnv& env) {
  kStep(env, kRows[kIndex]);
}

template <const auto& kRows, size_t kIndex, auto... kSteps, class Add>
void addRow(Add& add) {
  add(kRows[kIndex], &stepOfRow<kRows, kSteps, kIndex>...);
}

// Calls `add(row, steps...)` for each row of the table `kRows`, which has one for each script. The steps are those of a
// skill, and call the functions `kSteps` with `(env, row)`.
template <const auto& kRows, auto... kSteps, class Add>
void forEachRow(Add add) {
  [&]<size_t... kIndex>(std::index_sequence<kIndex...>) { (addRow<kRows, kIndex, kSteps...>(add), ...); }
  (std::make_index_sequence<std::size(kRows)>());
}

// Adds an action with a single step, which runs as soon as the event happens.
inline void answer(SkillPrototype& skill, Name action, SkillTrigger event, SkillStep step) {
  skill.action(action).triggeredBy(event).at(0, step);
}

inline void answerOwnSkill(SkillPrototype& skill, Name action, SkillTrigger event, SkillStep step) {
  skill.action(action).triggeredBy(event).onlyFor(SkillGate::kOwn).at(0, step);
}
inline void answerWhenAimedAt(SkillPrototype& skill, Name action, SkillTrigger event, SkillStep step) {
  skill.action(action).triggeredBy(event).onlyFor(SkillGate::kAimedAtOwner).at(0, step);
}

// Dead units stay on the field for a moment. These functions leave them out.
inline Units livingFriends(const ActionEnv& env) { return env.friendUnits() & env.isAlive(); }
inline Units livingEnemies(const ActionEnv& env) { return env.enemyUnits() & env.isAlive(); }

// Returns the units that have at least one of the tags.
inline Units markedAny(const ActionEnv& env, std::initializer_list<Name> tags) {
  return env.where([&](const BattleFighter& unit) {
    for (Name tag : tags)
      if (unit.isMarked(tag)) return true;
    return false;
  });
}
