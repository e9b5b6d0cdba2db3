/*
 * Turns plans into scheduled actions as the skill clock advances. Each plan has one entry, which
 * holds its next time, and the entries are kept sorted so that `update` only has to look at the
 * front. Entries point to their plan, skill and action, which must therefore outlive them.
 */
#include "qel/battle/core/skills/SkillTimedTrigger.h"

#include <algorithm>

#include "qel/battle/core/skills/BattleSkillScheduler.h"

namespace {

// Returns the plan's time with that index, or -1 if there is none. A periodic plan has at least its first time, even if
// it should have ended before.
int64_t momentOf(const BattleSkillAction::Plan& plan, size_t number) {
  if (plan.interval <= 0) return number < plan.moments.size() ? plan.moments[number] : -1;
  const int64_t moment = plan.start + static_cast<int64_t>(number) * plan.interval;
  return number == 0 || plan.ending < 0 || moment <= plan.ending ? moment : -1;
}

}  // namespace

bool SkillTimedTrigger::addAction(const BattleSkillAction::Plan& plan, BattleEntity& actor, const BattleSkill& skill,
                                  const BattleSkillAction& action) {
  _isStarted = true;
  Entry entry{-1, &plan, 0, &actor, &skill, &action};
  while ((entry.time = momentOf(plan, entry.moment)) >= 0 && entry.time < _time) ++entry.moment;
  // A plan can be over before it is added. With start 0, interval 1000 and ending 2500 at clock
  // 2100, the times 0, 1000 and 2000 are skipped, and 3000 lies behind the ending.
  if (entry.time < 0) return false;
  insert(entry);
  return true;
}

void SkillTimedTrigger::removeActions(const BattleEntity& actor) {
  std::erase_if(_entries, [&](const Entry& entry) { return entry.actor == &actor; });
}

void SkillTimedTrigger::insert(const Entry& entry) {
  const auto place = std::upper_bound(_entries.begin(), _entries.end(), entry, [](const Entry& a, const Entry& b) {
    return a.time != b.time ? a.time < b.time : a.plan->priority < b.plan->priority;
  });
  _entries.insert(place, entry);
}

void SkillTimedTrigger::update(BattleSkillScheduler& scheduler, int dt) {
  if (!_isStarted) return;
  _time += dt;
  // Catches up on everything that is due. A plan for every 100 ms from 0 runs for 0, 100 and 200
  // if the first update brings 250 ms, and then waits for 300.
  while (!_entries.empty() && _entries.front().time <= _time) {
    Entry entry = _entries.front();
    _entries.erase(_entries.begin());
    const SkillTaskEntry task{entry.actor, entry.skill, entry.action, {}, nullptr, nullptr};
    entry.time = momentOf(*entry.plan, ++entry.moment);
    if (entry.time >= 0) insert(entry);
    scheduler.schedule(task);
  }
}
