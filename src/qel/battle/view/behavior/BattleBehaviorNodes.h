#pragma once

#include "qel/battle/view/behavior/BehaviorNodes.h"

class BattleViewContext;

// Moves the fighter: {`dur` in ms, `dst` [zone, row, column], `anim` that plays on the way}.
class BattleMoveBehaviorNode : public BaseBehaviorNode {
 public:
  explicit BattleMoveBehaviorNode(Value record) : _record(std::move(record)) {}

 protected:
  std::optional<BehaviorResult> start() override;

 private:
  Value _record;
};

// Plays an animation of the fighter: {`name`, `dur` in ms, `start`: the first frame, `loop`}. Without `dur`, it is
// played to its end.
class BattleActionBehaviorNode : public BaseBehaviorNode {
 public:
  explicit BattleActionBehaviorNode(Value record) : _record(std::move(record)) {}

 protected:
  std::optional<BehaviorResult> start() override;

 private:
  Value _record;
};

// Starts its child after `delayMs` of battle time. In a repeat, it waits only the first time.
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
