/*
 * Keeps the entries sorted by priority as they are inserted, so that starting and stepping the
 * strategies is a plain walk through the vector.
 */
#include "qel/battle/core/ai/BattleAIScheduler.h"

#include <algorithm>

bool BattleAIScheduler::schedule(BattleAutoStrategy& strategy, int priority) {
  const bool isNew = !unschedule(strategy);
  // The upper bound lies behind equal priorities: a new 0 among 0, 0, 5 takes the third place.
  auto place = std::ranges::upper_bound(_entries, priority, {}, &Entry::priority);
  _entries.insert(place, {&strategy, priority});
  return isNew;
}

bool BattleAIScheduler::unschedule(const BattleAutoStrategy& strategy) {
  return std::erase_if(_entries, [&](const Entry& entry) { return entry.strategy == &strategy; }) > 0;
}

void BattleAIScheduler::start(BattleContext& context) {
  for (const Entry& entry : _entries) entry.strategy->start(context);
}

void BattleAIScheduler::tick(int frameInterval) {
  for (const Entry& entry : _entries)
    if (entry.strategy->isEnabled()) entry.strategy->step(frameInterval);
}
