#pragma once

#include <vector>

#include "qel/battle/core/BattleSimulator.h"
#include "qel/battle/core/ai/BattleAutoStrategy.h"

// Steps the strategies of one battle, lower priorities first. Where two share one random generator this
// order decides who draws first.
class BattleAIScheduler : public IBattleTicker {
 public:
  // Equal priorities: who was scheduled last stands last. Gives whether the strategy is new here.
  bool schedule(BattleAutoStrategy& strategy, int priority = 0);
  // False when it wasn't scheduled.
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
