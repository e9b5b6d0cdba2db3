#pragma once

#include <vector>

#include "qel/battle/core/BattleSimulator.h"
#include "qel/battle/core/ai/BattleAutoStrategy.h"

// Runs the strategies of one battle, those with lower priorities first. Strategies that share a random generator draw
// from it in this order.
class BattleAIScheduler : public IBattleTicker {
 public:
  // Adds a strategy behind the others of its priority. If it was scheduled before, it moves there. Returns true if it
  // is new.
  bool schedule(BattleAutoStrategy& strategy, int priority = 0);
  // Returns false if the strategy wasn't scheduled.
  bool unschedule(const BattleAutoStrategy& strategy);

  void start(BattleContext& context) override;
  void tick(int frameInterval) override;

 private:
  struct Entry {
    BattleAutoStrategy* strategy;
    int priority;
  };
  std::vector<Entry> _entries;
};
