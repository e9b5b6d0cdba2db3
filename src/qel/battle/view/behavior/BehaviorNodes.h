#pragma once

#include <vector>

#include "engine/stage/Scheduler.h"
#include "qel/battle/view/behavior/BehaviorNode.h"

class BehaviorNodeFactory;

// The children of a step that has several. Each child is built when its turn comes.
class BehaviorChildren {
 public:
  BehaviorChildren(const BehaviorNodeFactory& factory, Value configurations)
      : _factory(factory), _configurations(std::move(configurations)) {}
  // Returns the next child, or null after the last one. Configurations that can't be built are skipped.
  Ref<BaseBehaviorNode> next();
  void restart() { _next = 0; }

 private:
  const BehaviorNodeFactory& _factory;
  Value _configurations;
  size_t _next = 0;
};

// Runs one child after the other, until one of them ends with the result `ending`.
class SerialBehavior : public BaseBehaviorNode {
 public:
  SerialBehavior(BehaviorChildren children, BehaviorResult ending) : _children(std::move(children)), _ending(ending) {}

 protected:
  std::optional<BehaviorResult> start() override;
  void stop() override;

 private:
  void onChildFinished(BehaviorResult result);
  std::optional<BehaviorResult> goOn();

  BehaviorChildren _children;
  BehaviorResult _ending;
  Ref<BaseBehaviorNode> _running;
  std::optional<BehaviorResult> _childResult;
  bool _isStepping = false;
};

// Runs all children at the same time, and ends with the last of them. If at least one child has the result `deciding`,
// that is the result.
class ParallelBehavior : public BaseBehaviorNode {
 public:
  ParallelBehavior(BehaviorChildren children, BehaviorResult deciding)
      : _children(std::move(children)), _deciding(deciding) {}

 protected:
  std::optional<BehaviorResult> start() override;
  void stop() override;

 private:
  std::optional<BehaviorResult> getResult() const;

  BehaviorChildren _children;
  BehaviorResult _deciding;
  std::vector<Ref<BaseBehaviorNode>> _running;
  size_t _open = 0;
  bool _isDecided = false, _isStarting = false;
};

struct SequenceBehavior : SerialBehavior {
  explicit SequenceBehavior(BehaviorChildren children) : SerialBehavior(std::move(children), BehaviorResult::Failure) {}
};
struct SelectorBehavior : SerialBehavior {
  explicit SelectorBehavior(BehaviorChildren children) : SerialBehavior(std::move(children), BehaviorResult::Success) {}
};
struct ParallelSequenceBehavior : ParallelBehavior {
  explicit ParallelSequenceBehavior(BehaviorChildren children)
      : ParallelBehavior(std::move(children), BehaviorResult::Failure) {}
};
struct ParallelSelectorBehavior : ParallelBehavior {
  explicit ParallelSelectorBehavior(BehaviorChildren children)
      : ParallelBehavior(std::move(children), BehaviorResult::Success) {}
};

struct EmptyBehaviorNode : BaseBehaviorNode {
  std::optional<BehaviorResult> start() override { return BehaviorResult::Success; }
};

class CallFuncBehaviorNode : public BaseBehaviorNode {
 public:
  explicit CallFuncBehaviorNode(Value callback) : _callback(std::move(callback)) {}

 protected:
  std::optional<BehaviorResult> start() override {
    _callback.asFunction()({});
    return BehaviorResult::Success;
  }

 private:
  Value _callback;
};

// A step with one child. It ends when the child ends, with the same result.
class DecorateBehaviorNode : public BaseBehaviorNode {
 public:
  explicit DecorateBehaviorNode(const Ref<BaseBehaviorNode>& child) : _child(child) {}

 protected:
  std::optional<BehaviorResult> start() override;
  void stop() override;
  virtual void onChildFinished(BehaviorResult result) { finish(result); }

  Ref<BaseBehaviorNode> _child;
};

// Repeats its child while the condition holds, at most once a frame.
class RepeatNode : public DecorateBehaviorNode {
 public:
  RepeatNode(const Ref<BaseBehaviorNode>& child, Value condition)
      : DecorateBehaviorNode(child), _condition(std::move(condition)) {}

 protected:
  std::optional<BehaviorResult> start() override;
  void stop() override;
  void onChildFinished(BehaviorResult result) override;

 private:
  Value _condition;
  DelayHandle _next;
};

// Starts its child after `delayMs` of real time.
class DelayBehaviorNode : public DecorateBehaviorNode {
 public:
  DelayBehaviorNode(const Ref<BaseBehaviorNode>& child, double delayMs)
      : DecorateBehaviorNode(child), _delayMs(delayMs) {}

 protected:
  std::optional<BehaviorResult> start() override;
  void stop() override;

 private:
  double _delayMs;
  DelayHandle _waiting;
};

class ConditionalBehaviorNode : public DecorateBehaviorNode {
 public:
  ConditionalBehaviorNode(const Ref<BaseBehaviorNode>& child, Value condition, BehaviorResult otherwise)
      : DecorateBehaviorNode(child), _condition(std::move(condition)), _otherwise(otherwise) {}

 protected:
  std::optional<BehaviorResult> start() override;

 private:
  Value _condition;
  BehaviorResult _otherwise;
};

// Changes the child's result: the converter hears whether the child has succeeded, and returns whether this step has.
class ConvertResultNode : public DecorateBehaviorNode {
 public:
  ConvertResultNode(const Ref<BaseBehaviorNode>& child, Value converter)
      : DecorateBehaviorNode(child), _converter(std::move(converter)) {}

 protected:
  void onChildFinished(BehaviorResult result) override;

 private:
  Value _converter;
};
