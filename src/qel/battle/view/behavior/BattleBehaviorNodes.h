#pragma once

#include "qel/battle/view/behavior/BehaviorNodes.h"

class BattleViewContext;

// Moves the fighter: {`dur` ms, `dst` [zone, row, column], `anim` on the way}.
class BattleMoveBehaviorNode : public BaseBehaviorNode {
 public:
  explicit BattleMoveBehaviorNode(Value record) : _record(std::move(record)) {}

 protected:
  std::optional<BehaviorResult> start() override;

 private:
  Value _record;
};

// Plays an animation of the fighter: {`name`, `dur`, `start`, `loop`}. After a ":" the name says whose hits and
// sounds it takes.
class BattleActionBehaviorNode : public BaseBehaviorNode {
 public:
  explicit BattleActionBehaviorNode(Value record) : _record(std::move(record)) {}

 protected:
  std::optional<BehaviorResult> start() override;

 private:
  Value _record;
};

// Its child begins so many ms of battle time later. It waits only once, also in a repeat.
class BattleDelayBehaviorNode : public DecorateBehaviorNode {
 public:
  BattleDelayBehaviorNode(const Ref<BaseBehaviorNode>& child, double delayMs, BattleViewContext* context)
      : DecorateBehaviorNode(child), _left(delayMs * 0.001), _viewContext(context) {}

 protected:
  std::optional<BehaviorResult> start() override;
  void stop() override;

 private:
  void wait(double seconds);

  double _left;
  WeakRef<BattleViewContext> _viewContext;
  Ref<ScheduledTask> _timer;
};
