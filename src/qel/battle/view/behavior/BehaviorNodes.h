#pragma once

#include <vector>

#include "engine/stage/Scheduler.h"
#include "qel/battle/view/behavior/BehaviorNode.h"

class BehaviorNodeFactory;

// The children of a composite, built one by one as it comes to them.
class BehaviorChildren {
 public:
  BehaviorChildren(const BehaviorNodeFactory& factory, Value configurations)
      : _factory(factory), _configurations(std::move(configurations)) {}
  // Skips what can't be built; nothing after the last one.
  Ref<BaseBehaviorNode> next();
  void restart() { _next = 0; }

 private:
  const BehaviorNodeFactory& _factory;
  Value _configurations;
  size_t _next = 0;
};

// One child after the other, until one of them gives the result that ends it.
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

// All children at once; ends with the last one. One child with that result decides for all.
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

// Has one child, whose end is its own.
class DecorateBehaviorNode : public BaseBehaviorNode {
 public:
  explicit DecorateBehaviorNode(const Ref<BaseBehaviorNode>& child) : _child(child) {}

 protected:
  std::optional<BehaviorResult> start() override;
  void stop() override;
  virtual void onChildFinished(BehaviorResult result) { finish(result); }

  Ref<BaseBehaviorNode> _child;
};

// While the condition holds, one round each frame.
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

// Its child begins so many real milliseconds later.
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

// The converter gets whether the child succeeded, and answers likewise.
class ConvertResultNode : public DecorateBehaviorNode {
 public:
  ConvertResultNode(const Ref<BaseBehaviorNode>& child, Value converter)
      : DecorateBehaviorNode(child), _converter(std::move(converter)) {}

 protected:
  void onChildFinished(BehaviorResult result) override;

 private:
  Value _converter;
};
